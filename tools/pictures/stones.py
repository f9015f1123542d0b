#!/usr/bin/env python3
"""Draws the blocks of the board in all sizes. A cell is 64 wide."""
import math
from kit import *

LIGHT = (-.64, -.77)                # from the upper left
BIG_SIZES = [(2, 2), (3, 2), (2, 3), (4, 2), (2, 4), (3, 3), (4, 3), (3, 4), (4, 4)]


def tone(points, middle, ramp, low=1, high=4, bias=0.):
    """Returns the colour of a facet. Facets that face the light are lighter."""
    x = sum(p[0] for p in points)/len(points) - middle[0]
    y = sum(p[1] for p in points)/len(points) - middle[1]
    facing = (x*LIGHT[0] + y*LIGHT[1]) / (math.hypot(x, y) or 1)
    k = low + (facing*.5 + .5)*(high - low) + bias
    return ramp[max(0, min(len(ramp)-1, round(k)))]


def facets(cut):
    """Returns one path for each colour. Thin strokes close the gaps between facets."""
    by_colour = {}
    for points, colour in cut: by_colour.setdefault(colour, []).append(poly(points))
    return [path(c, ''.join(d), f'stroke="{c}" stroke-width=".5"') for c, d in by_colour.items()]


def between(a, b, t): return (a[0] + (b[0]-a[0])*t, a[1] + (b[1]-a[1])*t)


# Parts of big jewels: a gold setting, light inside and a spark.

def setting(outline, claws, size):
    """Returns a gold rim with claws, each given by x, y and angle."""
    scale = num(.6 + .2*size)
    rim = poly(outline)
    parts = [line(INK, 9, rim, 'stroke-linejoin="round"'), line(GOLD[3], 5, rim, 'stroke-linejoin="round"'),
             line(GOLD[4], 1.4, rim, 'stroke-linejoin="round" transform="translate(-1 -1.2)" opacity=".8"')]
    for x, y, angle in claws:
        parts.append(f'<g transform="translate({num(x)} {num(y)}) rotate({num(angle)}) scale({scale})">'
                     + path(GOLD[1], 'M-10,-5 0,-9 10,-5 6,11 0,19 -6,11Z', f'stroke="{INK}" stroke-width="2"')
                     + path(GOLD[3], 'M-9,-5 0,-8 0,17 -5.5,11Z') + path(GOLD[4], 'M-5,-4 0,-6 0,5Z') + '</g>')
    return group('setting', *parts)


def depth(outline, fire):
    """Returns light at the upper left and a glow at the lower right."""
    defs = (linear('fall', [(0, '#fff6dc', .1), (.38, INK, 0), (1, INK, .42)], 'x2="1" y2="1"')
            + radial('fire', [(0, fire, .75), (.55, fire, .22), (1, fire, 0)], 'cx=".56" cy=".58" r=".42"'))
    return defs, group('depth', path('url(#fall)', poly(outline)), path('url(#fire)', poly(outline)))


def glint(x, y, size):
    r = 7 + 5*size
    a, b = num(r*.16), num(r*.84)
    return group('glint', path('#fff4e0', f'M{num(x)},{num(y-r)}l{a},{b} {b},{a} -{b},{a} -{a},{b} -{a},-{b} -{b},-{a} {b},-{a}Z'))


# ------------------------------------------------------------------ garnets: red jewels

def octagon(w, h, inset, cut):
    """Returns the corners clockwise from the upper left."""
    return [(inset+cut, inset), (w-inset-cut, inset), (w-inset, inset+cut), (w-inset, h-inset-cut),
            (w-inset-cut, h-inset), (inset+cut, h-inset), (inset, h-inset-cut), (inset, inset+cut)]


def steps(rings): return [(r, side, [a[side], a[(side+1) % 8], b[(side+1) % 8], b[side]])
                          for r, (a, b) in enumerate(zip(rings, rings[1:])) for side in range(8)]


def garnet(cells_wide, cells_high):
    w, h, size = cells_wide*CELL, cells_high*CELL, min(cells_wide, cells_high)
    middle, big = (w/2, h/2), cells_wide*cells_high > 1
    k = size/2
    insets = [(7, 20+6*k), (7+13*k, 19+5*k), (7+24*k, 16+5*k), (7+34*k, 12+4*k)] if big else [(2.5, 10), (10.5, 7.5), (18.5, 4)]
    rings = [octagon(w, h, *i) for i in insets]
    table = rings[-1]
    cut = []
    for ring, side, facet in steps(rings):
        corner = side % 2 == 1
        if not big or corner:
            bias = (.55 if (ring + side//2) % 2 else -.35) if corner else (.25 if ring % 2 == 0 else -.45)
            cut.append((facet, tone(facet, middle, GARNET, bias=bias - (.35 if big else 0))))
            continue
        outer = lambda t: between(facet[0], facet[1], t)            # long sides are split into smaller facets
        inner = lambda t: between(facet[3], facet[2], t)
        n = cells_wide if side in (0, 4) else cells_high
        if ring == 1:                                               # triangles that point in and out in turn
            n += 1
            light, dark = tone(facet, middle, GARNET, bias=.35), tone(facet, middle, GARNET, bias=-.8)
            cut.append(([outer(0), inner(.5/n), inner(0)], dark))
            for i in range(n):
                cut.append(([outer(i/n), outer((i+1)/n), inner((i+.5)/n)], light))
                cut.append(([inner((i+.5)/n), outer((i+1)/n), inner(min(1, (i+1.5)/n))], dark))
        else:
            for i in range(n):
                cut.append(([outer(i/n), outer((i+1)/n), inner((i+1)/n), inner(i/n)],
                            tone(facet, middle, GARNET, high=3.4, bias=.3 if (i+ring) % 2 else -.35)))
    defs = linear('table', [(0, GARNET[1], 1), (.5, GARNET[2], 1), (1, GARNET[4], 1)], 'x2="1" y2="1"')
    inside = [path('url(#table)', poly(table))]
    if big:
        # reflections inside: dark and bright facets in turn, lit from the lower right
        inset, corner_cut = insets[-1]
        hall = [octagon(w, h, inset + (size*CELL/2-inset)*t, max(2, corner_cut*(1-t))) for t in (0, .26, .5, .72, .9)]
        mirrors = [(f, tone(f, middle, GARNET[::-1], bias=(-.9 if (r + s//2) % 2 else .9) if s % 2 else (.5 if r % 2 else -.4)))
                   for r, s, f in steps(hall)]
        left, top, right, bottom = table[7][0], table[0][1], table[2][0], table[4][1]
        sheen = [(left+8*k, top+14*k), (left+16*k, top+5*k), (left+(right-left)*.62, top+5*k),
                 (left+(right-left)*.3, top+(bottom-top)*.62), (left+8*k, top+(bottom-top)*.62)]
        inside = [*facets(mirrors + [(hall[-1], GARNET[4])]), path('url(#table)', poly(table), 'opacity=".28"'),
                  path(GARNET[5], poly(sheen), 'opacity=".22"')]
    else:
        inside.append(path(GARNET[5], poly([table[7], table[0], table[1], table[6]]), 'opacity=".45"'))
    lit = rings[1]
    body = [group('contour', path(INK, poly(octagon(w, h, 3 if big else .8, insets[0][1])))),
            group('facets', *facets(cut)), group('table', *inside),
            group('edges', line(GARNET[0], 1.2 if big else .8, ''.join(poly(r) for r in rings[1:]), 'opacity=".55"'),
                  line(GARNET[5], 2.2 if big else 1.4, poly([lit[6], lit[7], lit[0], lit[1]])[:-1]))]
    if big:
        more, fire = depth(rings[0], '#ff5a2c')
        c = insets[0][1]/2 + 5
        spark = insets[1][0] + insets[1][1]*.5
        defs += more
        body += [fire, glint(spark, spark, size), setting(rings[0], [(c, c, -45), (w-c, c, 45), (w-c, h-c, 135), (c, h-c, -135)], size)]
    save(f'red-{cells_wide}x{cells_high}', f'Garnet, {cells_wide} x {cells_high}', w, h, body, defs)


# ------------------------------------------------------------------ amethysts: purple jewels

def rounded(w, inset, squareness):
    """Returns a function that places points by angle and part of the radius. A squareness of 2 gives a circle, a higher one almost a square."""
    def at(degrees, r):
        c, s = math.cos(math.radians(degrees)), math.sin(math.radians(degrees))
        k = (abs(c)**squareness + abs(s)**squareness)**(-1/squareness)
        return (w/2 + (w/2-inset)*r*k*c, w/2 + (w/2-inset)*r*k*s)
    return at


def small_amethyst():
    at, middle = rounded(CELL, 2.5, 2), (CELL/2, CELL/2)
    notches = [at(60*k - 60, .42) for k in range(6)]
    tips = [at(60*k - 90, .97) for k in range(6)]
    cut = []
    for k in range(6):
        rim = [notches[k-1], tips[k-1], *(at(60*k - 150 + a, 1) for a in (15, 30, 45)), tips[k]]
        cut.append((rim, tone(rim, middle, AMETHYST, high=2, bias=-.2)))
        for ray, low, high, bias in (([middle, notches[k-1], tips[k]], 3, 5, .25), ([middle, tips[k], notches[k]], 2, 4, -.2)):
            cut.append((ray, tone(ray, middle, AMETHYST, low, high, bias)))
    star = poly([p for k in range(6) for p in (tips[k], notches[k])])
    save('purple-1x1', 'Amethyst, 1 x 1', CELL, CELL,
         [group('contour', path(INK, poly([at(15*k - 90, 1) for k in range(24)]), f'stroke="{INK}" stroke-width="3.6" stroke-linejoin="round"')),
          group('facets', *facets(cut)), group('edges', line(AMETHYST[0], 1, star, 'opacity=".5"'))])


def big_amethyst():
    w = 2*CELL
    at, middle, n = rounded(w, 7, 2.35), (w/2, w/2), 8
    ring = lambda r, turn=0: [at(360/n*(k+turn) - 90, r) for k in range(n)]
    table, crown, tips, rim = ring(.5), ring(.72, .5), ring(1), ring(1, .5)
    outline = [p for pair in zip(tips, rim) for p in pair]
    cut, mirrors, heart = [], [], (w*.45, w*.46)
    for k in range(n):
        after = (k+1) % n
        for facet, low, high, bias in (([table[k], table[after], crown[k]], 1, 4, .7 if k % 2 else -.2),
                                       ([table[k], crown[k], tips[k], crown[k-1]], 1, 4, .1),
                                       ([crown[k], tips[k], rim[k]], 1, 3, .5), ([crown[k], rim[k], tips[after]], 0, 3, 0)):
            cut.append((facet, tone(facet, middle, AMETHYST, low, high, bias)))
        half = between(table[k], table[after], .5)
        mirrors.append(([heart, table[k], half], tone([table[k], half], heart, AMETHYST[::-1], bias=.6)))
        mirrors.append(([heart, half, table[after]], tone([half, table[after]], heart, AMETHYST[::-1], bias=-.7)))
    defs, fire = depth(outline, '#c79bff')
    defs += linear('table', [(0, AMETHYST[1], 1), (.5, AMETHYST[2], 1), (1, AMETHYST[4], 1)], 'x2="1" y2="1"')
    save('purple-2x2', 'Amethyst, 2 x 2', w, w,
         [group('contour', path(INK, poly(outline), f'stroke="{INK}" stroke-width="8" stroke-linejoin="round"')),
          group('facets', *facets(cut)),
          group('table', *facets(mirrors), path('url(#table)', poly(table), 'opacity=".4"'),
                path(AMETHYST[5], poly([table[0], table[-1], table[-2], (w*.4, w*.48)]), 'opacity=".28"')),
          group('edges', line(AMETHYST[5], 1.6, poly(table), 'opacity=".8"')),
          fire, glint(*at(-135, .72), 2), setting(outline, [(*at(d, 1), d+90) for d in (-135, -45, 45, 135)], 2)], defs)


# ------------------------------------------------------------------ gravestones: gray stones

def gravestone(cells_wide, cells_high):
    """The middle of big ones is empty: the game shows a countdown there."""
    w, h, size = cells_wide*CELL, cells_high*CELL, min(cells_wide, cells_high)
    big, wide = cells_wide*cells_high > 1, cells_wide > cells_high
    k = 1.35*size/2 + .3 if big else 1

    def outline(inset, top, foot):
        if wide:                                                # an arch between two lower sides
            half, shoulder, r = h*.56 - inset, top + h*.2, 9*size - inset*.5
            return (f'M{num(inset)},{num(h-foot)}V{num(shoulder+r)}Q{num(inset)},{num(shoulder)} {num(inset+r)},{num(shoulder)}H{num(w/2-half)}'
                    f'C{num(w/2-half*.86)},{num(top+h*.06)} {num(w/2-half*.5)},{num(top)} {num(w/2)},{num(top)}C{num(w/2+half*.5)},{num(top)} {num(w/2+half*.86)},{num(top+h*.06)} {num(w/2+half)},{num(shoulder)}'
                    f'H{num(w-inset-r)}Q{num(w-inset)},{num(shoulder)} {num(w-inset)},{num(shoulder+r)}V{num(h-foot)}Z')
        return arch(inset, top, w - 2*inset, h - foot - top, min((w/2-inset)*.62, h*.3) if big else min((w/2-inset)*.8, h*.34))

    plinth, edge = 11*k, 5*k**.5
    y = h - plinth
    lit = 'clip-path="url(#lit)"'
    defs = f'<clipPath id="lit"><path d="M0,0H{num(w*.5)}L{num(w*.3)},{h}H0Z"/></clipPath>'
    body = [group('contour', path(INK, outline(4.5*k**.5, 2.5, 2), f'stroke="{INK}" stroke-width="3.5" stroke-linejoin="round"'),
                  path(INK, poly([(1, y-2), (w-1, y-2), (w-1, h-1), (1, h-1)]))),
            group('slab', path(GRAVESTONE[1], outline(edge, 3, 2)), path(GRAVESTONE[4], outline(edge, 3, 2), lit),
                  path(GRAVESTONE[2], outline(edge+5*k, 3+5*k, 2)), path(GRAVESTONE[3], outline(edge+5*k, 3+5*k, 2), lit))]
    if big:
        body.append(carving(w, h, size, k, y))
        if wide: defs += radial('ember', [(0, GARNET[2], .6), (1, GARNET[1], 0)], 'cy="1" r=".6"')
    body.append(group('plinth', path(GRAVESTONE[2], poly([(2.5, y), (w-2.5, y), (w-2.5, h-2.5), (2.5, h-2.5)])),
                      path(GRAVESTONE[3], poly([(2.5, y), (w*.72, y), (w*.66, h-2.5), (2.5, h-2.5)])),
                      path(GRAVESTONE[5], poly([(2.5, y), (w-2.5, y), (w-2.5-2*k, y+2.4*k), (2.5+2*k, y+2.4*k)]))))
    save(f'gray-{cells_wide}x{cells_high}', f'Gravestone, {cells_wide} x {cells_high}', w, h, body, defs)


def arch(x, y, w, h, rise):
    return (f'M{num(x)},{num(y+h)}V{num(y+rise)}C{num(x)},{num(y+rise*.35)} {num(x+w*.225)},{num(y)} {num(x+w/2)},{num(y)}'
            f'C{num(x+w*.775)},{num(y)} {num(x+w)},{num(y+rise*.35)} {num(x+w)},{num(y+rise)}V{num(y+h)}Z')


def carving(w, h, size, k, plinth_top):
    """A skull above the countdown. Wide stones have niches beside it, tall ones unreadable writing below it."""
    q, cx, cy = size/2, w/2, h/2

    def niche(x, y, wide, high):
        pointed = lambda shift: (f'M{num(x+shift)},{num(y+high+shift)}V{num(y+wide*.55+shift)}Q{num(x+wide*.08+shift)},{num(y+wide*.2+shift)} {num(x+wide/2+shift)},{num(y+shift)}'
                                 f'Q{num(x+wide*.92+shift)},{num(y+wide*.2+shift)} {num(x+wide+shift)},{num(y+wide*.55+shift)}V{num(y+high+shift)}Z')
        return [path(GRAVESTONE[4], pointed(2*q)), path(GRAVESTONE[0], pointed(0)), path('url(#ember)', pointed(0))]

    foot = plinth_top - 5*q
    half, top = 29*q, cy - 36*q
    parts = []
    if w > h:
        for side in (-1, 1):
            for at in range(1 if w <= 1.5*h else 2):
                x = cx + side*(half + (21 + 30*at)*q)
                parts += niche(x - 8*q, cy - 6*q, 16*q, foot - cy + 6*q)
    if h > w:
        for i, part in enumerate((.62, .8, .46)):
            y = cy + (46 + 11*i)*q
            if y < foot: parts.append(line(GRAVESTONE[0], 4*q, f'M{num(cx-w*.36*part)},{num(y)}H{num(cx+w*.36*part)}', f'stroke-dasharray="{num(9*q)} {num(3*q)}"'))
    d = (.62 if h <= w else .85)*q
    tip = max(9*k, (3 + 5*k + top)/2 - 14*d) if h <= w else top - 40*q
    u, eye = 14*d, lambda x, y, r: f'M{num(x-r)},{num(y)}a{num(r)},{num(r)} 0 1 0 {num(2*r)},0a{num(r)},{num(r)} 0 1 0 {num(-2*r)},0Z'
    my = tip + 11*d
    skull = (f'M{num(cx-u)},{num(my)}c0,{num(-1.4*u)} {num(2*u)},{num(-1.4*u)} {num(2*u)},0c0,{num(.4*u)} {num(-.15*u)},{num(.5*u)} {num(-.4*u)},{num(.6*u)}'
             f'v{num(.5*u)}h{num(-1.2*u)}v{num(-.5*u)}c{num(-.25*u)},{num(-.1*u)} {num(-.4*u)},{num(-.2*u)} {num(-.4*u)},{num(-.6*u)}Z')
    face = [path(GRAVESTONE[5], skull, f'stroke="{GRAVESTONE[0]}" stroke-width="{num(3*q)}" stroke-linejoin="round"')]
    for side in (-1, 1): face += [path(GRAVESTONE[0], eye(cx + side*.44*u, my, .36*u)), path(GARNET[4], eye(cx + side*.44*u, my, .2*u))]
    return group('carving', *parts, *face)


# ------------------------------------------------------------------ obsidians: black stones

def setting_tips(corners, hollows, grip):
    """Returns golden tips, which big obsidians have instead of claws."""
    caps = []
    for k in range(4):
        a, b = between(corners[k], hollows[k-1], .3), between(corners[k], hollows[k], .3)
        caps += [path(GOLD[3], poly([corners[k], a, grip[k], b]), f'stroke="{INK}" stroke-width="3" stroke-linejoin="round"'),
                 path(GOLD[4] if k == 0 else GOLD[2], poly([corners[k], a, grip[k]] if k in (1, 2) else [corners[k], grip[k], b]))]
    return group('caps', *caps)


def obsidian(cells):
    w, thorn, tip = cells*CELL, 7*cells, 2
    peak = (w*.4, w*.38)
    corners = [(tip, tip), (w-tip, tip), (w-tip, w-tip), (tip, w-tip)]
    hollows = [(w/2, tip+thorn), (w-tip-thorn, w/2), (w/2, w-tip-thorn), (tip+thorn, w/2)]
    colours = [(3, 2), (2, 1), (1, 0), (2, 4)]
    cut = []
    for k in range(4):
        cut.append(([peak, corners[k], hollows[k]], OBSIDIAN[colours[k][0]]))
        cut.append(([peak, hollows[k], corners[(k+1) % 4]], OBSIDIAN[colours[k][1]]))
    outline = poly([p for pair in zip(corners, hollows) for p in pair])
    s = cells
    body = [group('contour', path(INK, outline, 'stroke="#55707f" stroke-width="2.4" stroke-linejoin="miter"')),
            group('facets', *facets(cut)),
            group('glints', path(OBSIDIAN[4], poly([corners[0], (peak[0]-2*s, peak[1]-s), (hollows[3][0]+s, hollows[3][1]-8*s)])),
                  path(OBSIDIAN[5], poly([corners[0], (peak[0]-s, peak[1]-3*s), (tip+15*s, tip+9*s)])),
                  path(OBSIDIAN[4], poly([corners[2], (w*.62, w*.6), (w*.74, w*.6)]), 'opacity=".8"'))]
    if cells > 1:
        grip = [between(c, (w/2, w/2), .2) for c in corners]
        body += [glint(peak[0], peak[1], cells), setting_tips(corners, hollows, grip)]
    save(f'black-{cells}x{cells}', f'Obsidian, {cells} x {cells}', w, w, body)


# ------------------------------------------------------------------ ore

def ore():
    rim = [(14, 5), (33, 2.5), (50, 8), (61, 22), (58, 41), (61.5, 53), (46, 61.5), (27, 59), (11, 61), (2.5, 45), (6, 29), (3, 17)]
    a, b, c = (25, 21), (43, 27), (30, 44)
    faces = [((0, 1, a), 4), ((1, 2, b, a), 3), ((2, 3, b), 2), ((3, 4, b), 1), ((4, 5, 6, c, b), 1), ((6, 7, c), 1), ((7, 8, c), 2),
             ((8, 9, c), 2), ((9, 10, a, c), 3), ((10, 11, a), 4), ((11, 0, a), 5), ((a, b, c), 2)]
    cut = [([rim[p] if isinstance(p, int) else p for p in face], ORE[t]) for face, t in faces]
    veins = 'M9,50L20,42 25,33 36,31 43,20 55,15M36,31L42,42 39,51 46,58M25,33L17,24 18,13'
    save('mix-1x1', 'Ore', CELL, CELL,
         [group('contour', path(INK, poly(rim), f'stroke="{INK}" stroke-width="3" stroke-linejoin="round"')), group('rock', *facets(cut)),
          group('veins', *(line(colour, width, veins, 'stroke-linejoin="bevel"') for colour, width in ((GARNET[0], 8), (GARNET[3], 4.6), (GARNET[5], 1.5))))])


# ------------------------------------------------------------------ covered blocks, for the attack that hides them

def covered(cells_wide, cells_high):
    w, h, size = cells_wide*CELL, cells_high*CELL, min(cells_wide, cells_high)
    cx, cy, q = w/2, h/2, .55 + .45*size
    lid = f'M{num(cx-17*q)},{num(cy-4*q)}C{num(cx-8*q)},{num(cy+7*q)} {num(cx+8*q)},{num(cy+7*q)} {num(cx+17*q)},{num(cy-4*q)}'
    lashes = ''.join(f'M{num(cx+x*q)},{num(cy+y*q)}l{num(dx*q)},{num(9*q)}' for x, y, dx in ((-10, 2, -4), (0, 5, 0), (10, 2, 4)))
    save(f'blind-{cells_wide}x{cells_high}', f'A stone that cannot be seen, {cells_wide} x {cells_high}', w, h,
         [group('cloth', path(INK, cut_box(1, 1, w-2, h-2, 9*q)), path('#24100e', cut_box(3.5, 3.5, w-7, h-7, 8*q)),
                path(INK, f'M{num(w-3.5)},{num(12*q)}V{num(h-3.5-8*q)}L{num(w-3.5-8*q)},{num(h-3.5)}H{num(12*q)}C{num(w*.6)},{num(h-9*q)} {num(w-9*q)},{num(h*.6)} {num(w-3.5)},{num(12*q)}Z'),
                line(GOLD[2], 1.6*q, f'M{num(6)},{num(h-12*q)}V{num(3.5+9*q)}L{num(3.5+9*q)},6H{num(w-12*q)}')),
          group('eye', line(GARNET[2], 4*q, lid + lashes, 'stroke-linecap="round"'))])


if __name__ == '__main__':
    for size in [(1, 1), *BIG_SIZES]:
        garnet(*size)
        gravestone(*size)
        covered(*size)
    small_amethyst()
    big_amethyst()
    obsidian(1)
    obsidian(2)
    ore()
