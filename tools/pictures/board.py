#!/usr/bin/env python3
"""Draws the board with its wooden frame, one for each portrait. The frame is one cell wide; the field has 16 x 14 cells."""
from kit import *

W, H = 18*CELL, 16*CELL
LEFT, TOP, RIGHT, FOOT = CELL, CELL, W-CELL, H-CELL
MIDDLE = W/2
DANGER = TOP + 2*CELL


def field(dark, light, grid_colour):
    """Returns the gradients and shapes of the field: grid, and the line that blocks must not cross."""
    grid = ''.join(f'M{x},{TOP}V{FOOT}' for x in range(LEFT+CELL, RIGHT, CELL)) + ''.join(f'M{LEFT},{y}H{RIGHT}' for y in range(DANGER+CELL, FOOT, CELL))
    defs = linear('field', [(0, dark, 1), (.5, light, 1), (1, dark, 1)]) + linear('sky', [(0, '#060908', 1), (1, dark, 1)])
    return defs, [group('field', path('url(#field)', f'M{LEFT},{TOP}H{RIGHT}V{FOOT}H{LEFT}Z'), path('url(#sky)', f'M{LEFT},{TOP}H{RIGHT}V{DANGER}H{LEFT}Z'),
                        line(grid_colour, 1.5, grid)),
                  group('danger-line', line(INK, 7, f'M{LEFT},{DANGER}H{RIGHT}'), line(GOLD[2], 3, f'M{LEFT},{DANGER}H{RIGHT}'),
                        path(GOLD[3], f'M{LEFT},{DANGER-12}l20,12 -20,12Z M{RIGHT},{DANGER-12}l-20,12 20,12Z'))]


# Posts are drawn for the left side, from x = 8 to 64. The right one is mirrored, and not `light`.

def twisted(light):
    tones = [WOOD[1], WOOD[2], '#77511f'] if light else [WOOD[0], WOOD[1], WOOD[2]]
    turns = range(96, 930, 52)
    body = lambda a, b: ''.join(f'M16,{y+a}C22,{y+a+18} 46,{y+a+14} 52,{y+a+34}V{y+b+34}C46,{y+b+14} 22,{y+b+18} 16,{y+b}Z' for y in turns)
    return [path(INK, f'M10,{TOP}H58V{FOOT}H10Z'), path(tones[0], f'M14,{TOP}H54V{FOOT}H14Z'), path(INK, body(30, 52)), path(tones[1], body(2, 30)), path(tones[2], body(4, 13))]


def panelled(light):
    """A square post with diamond-shaped panels."""
    tones = [WOOD[1], WOOD[2], GOLD[3]] if light else [WOOD[0], WOOD[1], GOLD[2]]
    parts = [path(INK, f'M10,{TOP}H58V{FOOT}H10Z'), path(tones[0], f'M14,{TOP}H54V{FOOT}H14Z'), path(tones[1], f'M14,{TOP}H20V{FOOT}H14Z')]
    for y in range(160, 920, 118):
        parts.append(path(INK, f'M34,{y-50}L48,{y} 34,{y+50} 20,{y}Z') + path(tones[1], f'M34,{y+42}L45,{y} 34,{y-42}V{y-30}L41,{y} 34,{y+30}Z')
                     + path('#0c0705', f'M34,{y-42}L23,{y} 34,{y+42}V{y+34}L27,{y} 34,{y-34}Z')
                     + (path(tones[2], f'M34,{y+52}l7,7 -7,7 -7,-7Z', f'stroke="{INK}" stroke-width="3"') if y < 820 else ''))
    return parts


def ironclad(light):
    """An oak post with iron bands."""
    wood, iron = ([WOOD[1], WOOD[2]], STEEL[2:5]) if light else ([WOOD[0], WOOD[1]], STEEL[1:4])
    parts = [path(INK, f'M10,{TOP}H58V{FOOT}H10Z'), path(wood[0], f'M14,{TOP}H54V{FOOT}H14Z'), path(wood[1], f'M14,{TOP}h9V{FOOT}h-9Z M32,{TOP}h5V{FOOT}h-5Z')]
    for y in range(128, 900, 130):
        parts.append(path(INK, f'M6,{y}H60V{y+40}H6Z') + path(iron[0], f'M9,{y+3}H57V{y+37}H9Z') + path(iron[1], f'M9,{y+3}H57V{y+9}H15V{y+37}H9Z')
                     + path(iron[2], f'M24,{y+15}l6,6 -6,6 -6,-6Z M44,{y+15}l6,6 -6,6 -6,-6Z', f'stroke="{INK}" stroke-width="3.5"'))
    return parts


def capital(y, flip, light):
    """The upper or lower (`flip`) end of a post."""
    tones = GOLD[1:] if light else GOLD[:4]
    body = (path(INK, 'M2,0H64V14L58,26H10L2,14Z') + path(tones[1], 'M6,0H62V12L56,22H13L6,12Z') + path(tones[2], 'M6,0H62V5H6Z') + path(tones[3], 'M6,0H40V3H6Z')
            + path(INK, 'M12,26H56V34H12Z') + path(tones[2], 'M15,27H53V31H15Z'))
    return f'<g transform="translate(0 {y}){" scale(1 -1)" if flip else ""}">{body}</g>'


def posts(kind):
    post = lambda light: [*kind(light), path(GOLD[3] if light else GOLD[2], f'M58,{TOP}h4V{FOOT}h-4Z'), capital(TOP, False, light), capital(FOOT, True, light)]
    return [group('left-post', *post(True)), f'<g id="right-post" transform="translate({W} 0) scale(-1 1)">\n' + '\n'.join(post(False)) + '\n</g>']


# Ornaments beside the drop on the beam, drawn for the right half.

WINGS = path(GOLD[3], 'M30,-6C90,-30 150,-20 210,4C150,-6 100,-4 60,10C100,8 130,14 150,24C110,22 60,24 30,12Z') + path(GOLD[1], 'M60,10C100,8 130,14 150,24C110,22 60,24 30,12Z')
QUILLS = (path(GOLD[3], 'M30,10C80,-24 150,-26 226,-14C196,-10 190,-4 150,0C156,4 140,8 104,8L30,14Z') + path(GOLD[1], 'M34,12C90,0 150,-8 226,-14C196,-10 190,-4 150,0C156,4 140,8 104,8L30,14Z')
          + path(GOLD[2], 'M34,14L120,14 150,20 60,24Z'))
BLADES = (path(GOLD[2], 'M34,-4H64V-16H74V20H64V8H34Z', f'stroke="{INK}" stroke-width="3"') + path(STEEL[4], 'M76,-5H206L236,2H76Z') + path(STEEL[2], 'M76,2H236L206,9H76Z'))


def beam(ornament):
    mirrored = lambda s: f'<g transform="translate({MIDDLE} 32) scale({s} 1)">{ornament}</g>'
    return group('beam', path(INK, f'M0,0H{W}V50L{W-14},64H14L0,50Z'), path(WOOD[1], f'M4,3H{W-4}V48H4Z'), path(WOOD[2], f'M4,3H{W-4}V12H4Z'), path('#77511f', f'M4,3V7L{W*.7:.0f},3Z'),
                 line(INK, 12, f'M10,45H{W-10}'), line(WOOD[2], 7, f'M14,45H{W-14}', 'stroke-dasharray="15 9"'), line('#77511f', 2, f'M14,42.5H{W-14}', 'stroke-dasharray="13 11"'),
                 path(INK, f'M{MIDDLE-246},12H{MIDDLE+246}L{MIDDLE+220},58H{MIDDLE-220}Z'), path(WOOD[0], f'M{MIDDLE-240},15H{MIDDLE+240}L{MIDDLE+216},55H{MIDDLE-216}Z'),
                 path(GOLD[3], f'M58,55H{W-58}V61H58Z'), mirrored(1), mirrored(-1)) + '\n' + group(
        'mark', path(INK, f'M{MIDDLE},0C{MIDDLE+9},14 {MIDDLE+25},22 {MIDDLE+25},37a25,22 0 0 1 -50,0C{MIDDLE-25},22 {MIDDLE-9},14 {MIDDLE},0Z'),
        path(GARNET[3], f'M{MIDDLE},7C{MIDDLE+7},18 {MIDDLE+19},25 {MIDDLE+19},36a19,16 0 0 1 -38,0C{MIDDLE-19},25 {MIDDLE-7},18 {MIDDLE},7Z', f'stroke="{GOLD[3]}" stroke-width="3.5"'),
        path(GARNET[5], f'M{MIDDLE-8},26c-5,6 -7,10 -5,15l5,-4Z'))


def sill():
    """The lower edge of the frame, with carved waves."""
    waves = ''.join(f'M{x},{FOOT+55}C{x+14},{FOOT+55} {x+18},{FOOT+40} {x+24},{FOOT+34}C{x+32},{FOOT+25} {x+46},{FOOT+28} {x+46},{FOOT+38}C{x+46},{FOOT+45} {x+37},{FOOT+47} {x+34},{FOOT+41}'
                    f'C{x+33},{FOOT+50} {x+42},{FOOT+55} {x+54},{FOOT+55}Z' for x in range(63, W-80, 54))
    return group('sill', path(INK, f'M14,{FOOT}H{W-14}L{W},{FOOT+14}V{H}H0V{FOOT+14}Z'), path(WOOD[0], f'M4,{FOOT+12}H{W-4}V{H}H4Z'), path(GOLD[3], f'M58,{FOOT+3}H{W-58}V{FOOT+9}H58Z'),
                 path(WOOD[2], f'M4,{FOOT+14}H{W-4}V{FOOT+23}H4Z'), path('#77511f', f'M4,{FOOT+14}v4L{W*.7:.0f},{FOOT+14}Z'),
                 path('#120a07', f'M4,{FOOT+23}H{W-4}V{FOOT+58}H4Z'), path(WOOD[2], waves), path(WOOD[1], f'M4,{FOOT+56}H{W-4}V{H}H4Z'))


def board(name, title, post, ornament, *colours):
    defs, ground = field(*colours)
    save(name, title, W, H, [*ground, *posts(post), beam(ornament), sill()], defs)


if __name__ == '__main__':
    board('board-lady', "The lady's board", twisted, WINGS, '#0c1210', '#121c18', '#22302a')
    board('board-old', "The old man's board", panelled, QUILLS, '#120f0c', '#1a1611', '#302a20')
    board('board-knight', "The knight's board", ironclad, BLADES, '#0b1013', '#12191d', '#222e34')
