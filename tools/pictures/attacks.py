#!/usr/bin/env python3
"""What the portraits' attacks leave on the board: chains and gates."""
import math
from kit import *


def links(start, end, size, count):
    """A chain from start to end: links seen flat and on edge in turn."""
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


def padlock(x, y, size):
    return (f'<g id="lock" transform="translate({num(x)} {num(y)}) scale({size})">'
            + line(INK, 9, 'M-8,-2V-11A8,8 0 0 1 8,-11V-2') + line(STEEL[3], 4.6, 'M-8,-2V-11A8,8 0 0 1 8,-11V-2') + line(STEEL[5], 1.6, 'M-9,-4V-11A9,9 0 0 1 1,-19.5')
            + path(INK, cut_box(-17, -6, 34, 28, 7)) + path(GOLD[2], cut_box(-14, -3, 28, 22, 5)) + path(GOLD[4], 'M-9,-3H9L6,0H-8L-11,3V12L-14,14V2Z')
            + path(GOLD[3], 'M-11,3L-8,0H8L2,19H-9L-11,17Z') + path(INK, 'M0,1C3,6 5,7 5,11A5,4.6 0 0 1 -5,11C-5,7 -3,6 0,1Z') + '</g>')


def chain(cells):
    w, m = cells*CELL, 6
    count, size = (5, .85) if cells == 1 else (9, 1)
    save(f'chain-{cells}x{cells}', f'A chain over {cells} x {cells}', w, w,
         [group('chains', *links((m, w-m), (w-m, m), size, count), *links((m, m), (w-m, w-m), size, count)), padlock(w/2, w/2-2, .8 if cells == 1 else 1.25)], LINKS)


def gate(side):
    """Eight columns wide, fourteen rows high. The spikes are on the edge that closes in."""
    w, h = 8*CELL, 14*CELL
    bars = range(0, w, CELL)                                # between the columns, so that the stones can be told apart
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
    chain(1)
    chain(2)
    gate('left')
    gate('right')
