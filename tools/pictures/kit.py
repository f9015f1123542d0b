"""Colours, shapes and saving, shared by all scripts in this folder.

Each script writes its pictures to assets/pictures:  python3 tools/pictures/stones.py
"""
import math
import os
import re
import sys

OUT = os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..', 'assets', 'pictures')
CELL = 64

INK = '#0b0807'
GOLD = ['#170d06', '#3d2611', '#77511f', '#bb8b36', '#f0d48a']
WOOD = ['#20140c', '#2a1a0f', '#4a2f18']
GREEN = ['#0c1512', '#1a352b', '#2d5546', '#3a6a55']
STORM = ['#0c1519', '#2c4650', '#4f727a', '#7fb4c6', '#d6f0f6']
NIGHT = ['#0b0f14', '#131c22', '#22333c', '#3d5560']
STEEL = ['#0c0f11', '#1d2427', '#3c484c', '#6f7e7f', '#b4b9aa', '#f0e8cb']
PARCHMENT = ['#a8875a', '#cdb483', '#efe0b8', '#fff6dc']
FLAME = ['#ff9a30', '#e0a050']
GARNET = ['#22030a', '#4a0710', '#830d1b', '#bd1826', '#e8483a', '#ffc9a6']
AMETHYST = ['#140928', '#2c1455', '#53299a', '#8552cf', '#b98ff2', '#f4e6ff']
GRAVESTONE = ['#17181a', '#35373a', '#5a5d5f', '#85877f', '#b3b1a2', '#e2dcc8']
OBSIDIAN = ['#030406', '#0b0f14', '#18202a', '#34465a', '#7c9cb0', '#e6f7fd']
ORE = ['#151110', '#2e2826', '#4b433e', '#6e645a', '#958a7b', '#c0b4a0']


def num(v):
    """Formats a number with at most one decimal."""
    return f'{v:.1f}'.removesuffix('.0')


def poly(points):
    return 'M' + ' '.join(f'{num(x)},{num(y)}' for x, y in points) + 'Z'


def path(fill, d, extra=''):
    return f'<path fill="{fill}"{" " + extra if extra else ""} d="{d}"/>'


def line(colour, width, d, extra=''):
    return f'<path fill="none" stroke="{colour}" stroke-width="{num(width)}"{" " + extra if extra else ""} d="{d}"/>'


def group(name, *items):
    return f'<g id="{name}">\n' + '\n'.join(items) + '\n</g>'


def cut_box(x, y, w, h, c):
    return f'M{num(x+c)},{num(y)}H{num(x+w-c)}L{num(x+w)},{num(y+c)}V{num(y+h-c)}L{num(x+w-c)},{num(y+h)}H{num(x+c)}L{num(x)},{num(y+h-c)}V{num(y+c)}Z'


def _stops(stops):
    return ''.join(f'<stop offset="{o}" stop-color="{c}"' + (f' stop-opacity="{a}"' if a != 1 else '') + '/>' for o, c, a in stops)


def linear(name, stops, direction='x2="0" y2="1"'):
    return f'<linearGradient id="{name}" {direction}>{_stops(stops)}</linearGradient>'


def radial(name, stops, extra=''):
    return f'<radialGradient id="{name}"{" " + extra if extra else ""}>{_stops(stops)}</radialGradient>'


def glow(name, colour, strength=.5):
    return radial(name, [(0, colour, strength), (.5, colour, round(strength * .36, 2)), (1, colour, 0)])


def bolt(start, end, width, rnd, bends=5, sway=.22):
    """Returns the outline of a lightning bolt, and the points along it, from which others may branch."""
    points = [start, end]
    for _ in range(bends):
        bent = [points[0]]
        for (ax, ay), (bx, by) in zip(points, points[1:]):
            t = rnd.uniform(-sway, sway)
            bent += [((ax+bx)/2 - (by-ay)*t, (ay+by)/2 + (bx-ax)*t), (bx, by)]
        points = bent
    last = len(points) - 1
    edge = lambda side: [(x + side*width*(1-i/last)*.5, y) for i, (x, y) in enumerate(points)]
    return poly([(round(x), round(y)) for x, y in edge(-1) + edge(1)[::-1]]), points


def store(name, svg):
    """Writes a picture, with the name of its script: changes by hand would be lost."""
    svg = svg.replace('</title>', f'</title>\n<!-- drawn by tools/pictures/{os.path.basename(sys.argv[0])} -->', 1)
    with open(os.path.join(OUT, name + '.svg'), 'w') as file: file.write(svg)


def save(name, title, w, h, body, defs='', margin=0):
    if not isinstance(body, str): body = '\n'.join(body)
    if not isinstance(defs, str): defs = '\n'.join(defs)
    defs = f'<defs>\n{defs}\n</defs>\n' if defs else ''
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{num(-margin)} {num(-margin)} {num(w+2*margin)} {num(h+2*margin)}">\n<title>{title}</title>\n{defs}{body}\n</svg>\n'
    store(name, svg)
    if len(svg) > 20000: print(f'{name}: {len(svg)} characters, too many')
