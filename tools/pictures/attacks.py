#!/usr/bin/env python3
"""Draws what special attacks put on the board: chains and gates."""
import math
from kit import *


def links(start, end, size, count):
    (ax, ay), (bx, by) = start, end
    angle = num(math.degrees(math.atan2(by-ay, bx-ax)))
    flat, edge = [], []
    for i in range(count):
        t = (i+.5)/count
        (edge if i % 2 else flat).append(f'translate({num(ax+(bx-ax)*t)} {num(ay+(by-ay)*t)}) rotate({angle}) scale({size})')
    return [f'<use href="#{name}" transform="{t}"/>' for name, places in (('flat', flat), ('edge', edge)) for t in places]


LINKS = (f'<g id="flat"><rect x="-9" y="-5.5" width="18" height="11" rx="5.5" fill="none" stroke="{INK}" stroke-width="7"/>'
         f'<rect x="-9" y="-5.5" width="18" height="11" rx="5.5" fill="none" stroke="{STEEL[3]}" stroke-width="3.6"/>'
         f'<path fill="none" stroke="{STEEL[5]}" stroke-width="1.8" d="M-9,0A5.5,5.5 0 0 1 -3.5,-5.5H4"/></g>\n'
         f'<g id="edge"><path stroke="{INK}" stroke-width="9" stroke-linecap="round" d="M-6,0H6"/>'
         f'<path stroke="{STEEL[2]}" stroke-width="5" stroke-linecap="round" d="M-6,0H6"/><path stroke="{STEEL[4]}" stroke-width="1.8" stroke-linecap="round" d="M-6,-1.2H4"/></g>')


def padlock():
    """The game writes the number of turns left into its dark window."""
    body = (8, 54, 112, 86)
    inside = lambda by, c: cut_box(body[0]+by, body[1]+by, body[2]-2*by, body[3]-2*by, c)
    bow = 'M34,66V44A30,30 0 0 1 94,44V66'
    save('padlock', 'A padlock with a window for a number', 128, 144,
         [group('bow', line(INK, 26, bow), line(STEEL[3], 16, bow), line(STEEL[5], 5, 'M29,64V44A34,34 0 0 1 66,10')),
          group('body', path(INK, inside(0, 20)), path(GOLD[2], inside(5, 17)), path(GOLD[4], f'M13,118V76L30,59H98L92,67H34L21,80V110Z'),
                path(GOLD[3], 'M21,110V80L34,67H92L107,82V100L96,127H38L21,118Z'), path(INK, inside(17, 11)), path(GARNET[0], inside(20, 9)))])


def chain(cells):
    w, m = cells*CELL, 6
    count, size = (5, .85) if cells == 1 else (9, 1)
    save(f'chain-{cells}x{cells}', f'Chains across {cells} x {cells}', w, w,
         group('chains', *links((m, w-m), (w-m, m), size, count), *links((m, m), (w-m, w-m), size, count)), LINKS)


def thrown_chain():
    """The chain that flies across the board, with a hook at its right end."""
    w, h = 24*CELL, CELL*.75
    hook = f'M{w-44},{h/2}H{w-22}M{w-10},{h/2-17}C{w-26},{h/2-18} {w-26},{h/2+18} {w-10},{h/2+17}'
    save('chain-thrown', 'A chain that flies out', w, h,
         [group('links', *links((0, h/2), (w-36, h/2), 1.25, 68)), group('hook', line(INK, 12, hook, 'stroke-linecap="round"'), line(STEEL[4], 6, hook, 'stroke-linecap="round"'))], LINKS)


def gate(side):
    """A gate that closes in from one side: 8 x 14 cells."""
    w, h = 8*CELL, 14*CELL
    bars = range(0, w, CELL)                                # between the columns, so that the stones stay visible
    upright = lambda dx, width, colour: line(colour, width, ''.join(f'M{x+dx},0V{h}' for x in bars))
    rails = (70, 330, 590, 850)
    rail = lambda dy, height, colour: path(colour, ''.join(f'M0,{y+dy}H{w-34}v{height}H0Z' for y in rails))
    studs = lambda dx, r, colour: path(colour, ''.join(f'M{x+dx-r},{y+11+dx}l{r},{-r} {r},{r} {-r},{r}Z' for y in rails for x in bars))
    spikes = range(30, h, 65)
    teeth = lambda reach, half, colour: path(colour, ''.join(f'M{w-16},{y-half}L{w-16+reach},{y}L{w-16},{y+half}Z' for y in spikes))
    post = [path(INK, f'M{w-38},0h24V{h}h-24Z'), path(STEEL[2], f'M{w-35},0h18V{h}h-18Z'), path(STEEL[4], f'M{w-35},0h4V{h}h-4Z'), path(STEEL[1], f'M{w-24},0h7V{h}h-7Z')]
    iron = group('iron', upright(0, 15, INK), upright(0, 9, STEEL[2]), upright(-2.5, 3, STEEL[3]),
                 rail(0, 22, INK), rail(4, 14, STEEL[1]), rail(4, 4, STEEL[3]), studs(0, 10, INK), studs(0, 6.5, GOLD[2]), studs(-1.5, 3, GOLD[4]),
                 teeth(16, 13, INK), teeth(12, 8, STEEL[3]), *post)
    if side == 'right': iron = f'<g transform="translate({w} 0) scale(-1 1)">\n{iron}\n</g>'
    save(f'gate-{side}', f'The gate that closes in from the {side}', w, h, iron)


if __name__ == '__main__':
    padlock()
    thrown_chain()
    chain(1)
    chain(2)
    gate('left')
    gate('right')
