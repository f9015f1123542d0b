#!/usr/bin/env python3
"""Draws everything that appears in a battle only for a moment: light, ink and particles."""
import random
from kit import *

SCREEN = (1820, 1024)


# ------------------------------------------------------------------ range of a big jewel's explosion

def cross(wide, tall):
    """Returns width, height and outline of a cross made of two rectangles, each given as width and height in cells."""
    (a, b), (c, d) = wide, tall
    a, b, c, d = (v*CELL/2 for v in (a, b, c, d))
    cx, cy, m = a, d, 3
    corners = [(-c, -d), (c, -d), (c, -b), (a, -b), (a, b), (c, b), (c, d), (-c, d), (-c, b), (-a, b), (-a, -b), (-c, -b)]
    inward = lambda v, far: v - m if v == far else v + m if v == -far else v
    return 2*a, 2*d, poly([(cx + inward(x, a if abs(x) == a else c), cy + inward(y, d if abs(y) == d else b)) for x, y in corners])


def reach(name, title, w, h, outline):
    defs = radial('heat', [(0, FLAME[0], .06), (.6, FLAME[0], .13), (1, GARNET[4], .22)], f'gradientUnits="userSpaceOnUse" cx="{num(w/2)}" cy="{num(h/2)}" r="{num(max(w, h)*.55)}"')
    save(name, title, w, h, group('reach', path('url(#heat)', outline), line(FLAME[0], 18, outline, 'opacity=".22"'), line(FLAME[0], 10, outline, 'opacity=".4"'), line('#ffdc90', 3.5, outline)), defs)


def ranges():
    for size, wide, tall in (('2x2', (4, 2), (2, 4)), ('3x2', (7, 2), (3, 4)), ('4x2', (10, 2), (4, 4)), ('3x3', (7, 3), (3, 7))):
        reach(f'range-{size}', f'Reach of a {size} garnet', *cross(wide, tall))
    for name, title, w, h in (('range-row', 'Reach of a 4x3 garnet: its rows', 16, 3), ('range-column', 'Reach of a 3x4 garnet: its columns', 3, 12),
                              ('range-4x3', 'Reach of a 4x3 garnet: above and below', 4, 5), ('range-3x4', 'Reach of a 3x4 garnet: left and right', 5, 4)):
        reach(name, title, w*CELL, h*CELL, f'M3,3H{w*CELL-3}V{h*CELL-3}H3Z')


# ------------------------------------------------------------------ the fire around the portrait's next blocks

def licks(*points, back=False):
    """Returns the edge of a fire. The points are the foot and the tip of each flame in turn. `back` draws them in reverse."""
    bends = [(u + (x-u)*.12, y + (v-y)*.38) if i % 2 == 0 else (x + (u-x)*.4, v + (y-v)*.2) for i, ((x, y), (u, v)) in enumerate(zip(points, points[1:]))]
    way = zip(bends[::-1], points[-2::-1]) if back else zip(bends, points[1:])
    return ''.join(f'Q{num(a)},{num(b)} {num(u)},{num(v)}' for (a, b), (u, v) in way)


def witch_fire():
    """Purple fire with a gap for the blocks, in four layers."""
    tones = [   # colour, half the width of the foot, left edge, left side and depth of the gap, right side, right edge
        (AMETHYST[2], 62, [(74, 344), (24, 268), (52, 296), (4, 176), (40, 226), (30, 84), (68, 148), (60, 2), (100, 112), (132, 50), (116, 146)], 84, 326, 302,
                          [(312, 340), (362, 276), (334, 300), (380, 196), (346, 234), (368, 112), (322, 158), (340, 22), (288, 116), (250, 66), (270, 150)]),
        (AMETHYST[3], 52, [(96, 350), (46, 286), (70, 304), (32, 210), (60, 246), (54, 128), (80, 182), (84, 70), (104, 166)], 76, 342, 310,
                          [(290, 346), (340, 290), (316, 312), (354, 226), (326, 256), (344, 150), (306, 196), (306, 84), (282, 172)]),
        (AMETHYST[4], 40, [(118, 366), (76, 312), (98, 326), (66, 252), (92, 292)], 112, 362, 272, [(268, 366), (310, 318), (288, 332), (322, 262), (292, 296)]),
        (AMETHYST[5], 26, [(146, 388), (118, 344), (140, 364)], 158, 382, 226, [(240, 388), (270, 350), (246, 366)])]
    foot = lambda x, half, y: f'{num(x*.6 + (192+half)*.4)},{num(y*.35 + 414*.65)}'
    fire = [path(tone, f'M{192-half},414Q{foot(left[0][0], -half, left[0][1])} {left[0][0]},{left[0][1]}{licks(*left)}Q{begin},{depth-40} 192,{depth}Q{end},{depth-40} {right[-1][0]},{right[-1][1]}'
                 f'{licks(*right, back=True)}Q{foot(right[0][0], half, right[0][1])} {192+half},414Z') for tone, half, left, begin, depth, end, right in tones]
    save('torch-flame', 'Its fire, which parts round the stones', 384, 416, ['<ellipse cx="192" cy="210" rx="190" ry="204" fill="url(#air)"/>', group('fire', *fire)],
         radial('air', [(0, AMETHYST[3], .5), (.6, AMETHYST[2], .3), (1, AMETHYST[2], 0)]))


# ------------------------------------------------------------------ beams and bolts

def tongues(length, base, tip, rnd):
    """Returns a band of fire with flames on both sides."""
    def side(sign):
        x, middle = 0, 96
        points = [(0, middle + sign*base)]
        while x < length:
            step = rnd.randrange(40, 130)
            points += [(min(length, x + step*1.25), middle + sign*rnd.uniform(base + (tip - base)*.3, tip)), (min(length, x + step), middle + sign*base)]
            x += step
        return points
    return poly([(round(x), round(y)) for x, y in side(-1) + side(1)[::-1]])


def beams():
    rnd = random.Random(3)

    def beam(length):
        return [path('url(#air)', f'M0,0H{length}V192H0Z')] + [path(colour, tongues(length, base, tip, rnd))
                for colour, base, tip in ((GARNET[2], 56, 92), (GARNET[4], 44, 74), (FLAME[0], 32, 56), ('#ffdc90', 20, 36), ('#fff6dc', 11, 17))]
    air = [(0, GARNET[3], 0), (.3, GARNET[3], .5), (.7, GARNET[3], .5), (1, GARNET[3], 0)]
    save('beam-row', 'A beam along a row', 1024, 192, group('beam', *beam(1024)), linear('air', air))
    save('beam-column', 'A beam along a column', 192, 896, f'<g id="beam" transform="matrix(0 1 1 0 0 0)">\n' + '\n'.join(beam(896)) + '\n</g>', linear('air', air))
    save('laser', 'A ray of light, to be stretched', 32, 64, group('ray', path('url(#ray)', 'M0,0H32V64H0Z')),
         linear('ray', [(0, GARNET[4], 0), (.3, GARNET[4], .6), (.5, '#fff6dc', 1), (.7, GARNET[4], .6), (1, GARNET[4], 0)], ''))


def comets():
    """Heads of flying shots, which fly to the right: a core in two layers of flame."""
    for name, title, *coats in (('fire', 'A gravestone shoots at the man', GARNET[3], FLAME[0], '#fff3c4'), ('soul', 'What a gravestone held flies at the portrait', STORM[2], STORM[3], '#f2fbfc'),
                                ('life', 'An amethyst heals', AMETHYST[2], AMETHYST[4], AMETHYST[5]), ('blood', 'Blood', GARNET[1], GARNET[3], GARNET[4]), ('garnet', 'A fragment of a garnet', GARNET[2], GARNET[4], GARNET[5])):
        save(f'shot-{name}', title, 192, 96, group('flame', *(path(colour, d) for colour, d in zip(coats, (
            'M188,48C188,78 162,92 132,87C100,84 74,75 40,83C58,73 66,68 71,62C46,63 24,57 2,45C30,44 50,40 66,34C56,27 46,21 28,12C66,15 98,12 132,9C162,4 188,18 188,48Z',
            'M180,48C179,71 157,80 134,75C108,71 84,64 54,67C66,60 73,55 77,50C60,51 46,49 30,45C56,42 70,38 81,32C76,28 70,25 60,22C90,24 112,22 134,21C158,18 180,27 180,48Z',
            'M170,48C168,63 153,68 138,63C122,58 104,55 84,50C106,43 122,38 138,33C154,29 170,34 170,48Z')))))


def lightnings():
    """Lightning over two columns of the board, which shows where the portrait attacks next."""
    for n, seed in enumerate((5, 12, 40), 1):
        rnd = random.Random(seed)
        strike, bends = bolt((64 + rnd.uniform(-20, 20), 0), (64, 890), 17, rnd, 5, .07)
        for at, side in ((7, 1), (13, -1), (20, 1)):
            x, y = bends[at]
            sway = .08 if min(x, 128 - x) < 28 else .22         # near the edge it would be cut off
            strike += bolt(bends[at], (max(6, min(122, x + side*44)), y + 130), 7, rnd, 3, sway)[0]
        save(f'lightning-{n}', 'Lightning over two columns', 128, 896, [group('air', path('url(#air)', 'M0,0H128V896H0Z')), group('glow', line(STORM[3], 9, strike, 'opacity=".45" stroke-linejoin="round"')), group('strike', path('#eefbfd', strike))],
             linear('air', [(0, STORM[3], 0), (.5, STORM[3], .26), (1, STORM[3], 0)], ''))


def turn_lights():
    """Light from above on whose turn it is. The game moves each of its three parts at its own speed."""
    defs = linear('fall', [(0, FLAME[0], .42), (.45, FLAME[0], .2), (.8, FLAME[0], 0)])
    for name, title, w, top, foot in (('turn-beam', 'Light on whose turn it is', 400, 26, 128), ('turn-ray-1', 'A ray within it', 200, 8, 34), ('turn-ray-2', 'A thinner ray within it', 120, 4, 15)):
        save(name, title, w, 960, group('light', path('url(#fall)', f'M{w/2-top:.0f},0H{w/2+top:.0f}L{w/2+foot:.0f},960H{w/2-foot:.0f}Z')), defs)


def glows():
    for name, colour, strength in (('red', GARNET[4], .5), ('violet', AMETHYST[3], .6)):
        save(f'glow-{name}', f'Glow, {name}', 256, 256, '<circle cx="128" cy="128" r="128" fill="url(#glow)"/>', glow('glow', colour, strength))


def screens():
    w, h = SCREEN
    whole = f'M0,0H{w}V{h}H0Z'
    save('flash', 'A flash over the whole screen: soft at the rim, never white', w, h, path('url(#flash)', whole), radial('flash', [(0, STORM[4], .9), (.5, STORM[3], .75), (1, STORM[2], .3)], 'r=".62"'))
    lid = 'M150,140C300,310 724,310 874,140'
    lashes = ''.join(f'M{x},{y}l{dx},{dy} {44-dx},{-dy}Z' for x, y, dx, dy in ((196, 210, -40, 90), (320, 280, -20, 100), (660, 280, 64, 100), (784, 210, 84, 90)))
    save('blind-field', 'The field in blind mode, behind the stones: an eye that is shut', 1024, 896, [group('field', path('url(#red)', 'M0,0H1024V896H0Z'),
         line(GARNET[0], 1.5, ''.join(f'M{x},0V896' for x in range(64, 1024, 64)) + ''.join(f'M0,{y}H1024' for y in range(128, 896, 64)))),
         group('eye', path(GARNET[0], lid + 'C744,390 280,390 150,140Z' + lashes), line(GARNET[3], 7, lid, 'stroke-linecap="round"'))],
         radial('red', [(0, GARNET[2], 1), (.6, GARNET[1], 1), (1, GARNET[0], 1)], 'r=".75"'))


# ------------------------------------------------------------------ the critical attack

def claws():
    """Three claw marks across the board, and a dark strip for text."""
    w, h = 1820, 860
    rnd = random.Random(17)
    torn = {GARNET[2]: '', GARNET[4]: '', INK: ''}
    for (ax, ay), (bx, by), widest in (((1500, 10), (420, 470), 60), ((1720, 90), (300, 690), 84), ((1690, 330), (640, 740), 62)):
        n = 15
        spine = [(ax + (bx-ax)*t, ay + (by-ay)*t + 70*math.sin(math.pi*t)) for t in (i/n for i in range(n+1))]
        rough = [(rnd.uniform(.7, 1.25), rnd.uniform(.7, 1.25)) for _ in spine]

        def gash(share, shift):
            width = lambda i: widest*share*math.sin(math.pi*(i/n)**.8)**.8/2 if 0 < i < n else 0
            above = [(x + shift, y + shift - width(i)*rough[i][0]) for i, (x, y) in enumerate(spine)]
            below = [(x + shift, y + shift + width(i)*rough[i][1]) for i, (x, y) in enumerate(spine)]
            return poly([(round(x), round(y)) for x, y in above + below[::-1]])
        torn[GARNET[2]] += gash(1.5, 0)
        torn[GARNET[4]] += gash(1.12, -3)
        torn[INK] += gash(.8, 3)
    save('band-critical', 'A critical strike: claws over the board; the words go on the strip below', w, h,
         [group('claws', *(path(colour, d) for colour, d in torn.items())), group('strip', path('url(#fade)', f'M0,600H{w}V780H0Z'), path('url(#gold)', f'M0,600H{w}v4H0ZM0,776H{w}v4H0Z'))],
         linear('fade', [(0, GARNET[0], 0), (.2, GARNET[0], .94), (.8, GARNET[0], .94), (1, GARNET[0], 0)], '') + linear('gold', [(0, GARNET[3], 0), (.3, GARNET[3], 1), (.7, GARNET[3], 1), (1, GARNET[3], 0)], ''))


# ------------------------------------------------------------------ ink

def drips():
    """Blood that runs down behind a figure with little health. The game stretches it to its full length."""
    rnd = random.Random(5)
    w, h, x = 800, 1664, 800
    edge = f'M0,0H{w}V60'
    shine = ''
    while x > 90:                                           # from right to left: a gap, then a run of blood
        arch, run, end = rnd.uniform(34, 96), rnd.choice((rnd.uniform(13, 24), rnd.uniform(28, 46))), rnd.choice((rnd.uniform(300, 700), rnd.uniform(800, 1200), rnd.uniform(1300, 1620)))
        left, foot, drop = x - arch, x - arch - run, run*.36
        edge += (f'C{x:.0f},{56-arch*.3:.0f} {left+arch*.3:.0f},20 {left:.0f},{130 + run:.0f}C{left-run*.22:.0f},{end*.5:.0f} {left-run*.25:.0f},{end*.8:.0f} {left+drop*.3:.0f},{end-run*1.3:.0f}'
                 f'C{left+drop*1.6:.0f},{end+run*.5:.0f} {foot-drop*1.6:.0f},{end+run*.5:.0f} {foot-drop*.3:.0f},{end-run*1.3:.0f}C{foot+run*.25:.0f},{end*.8:.0f} {foot+run*.22:.0f},{end*.5:.0f} {foot:.0f},{130 + run:.0f}')
        shine += f'M{foot+run*.3:.0f},{end-run*2.2:.0f}C{foot+run*.02:.0f},{end-run:.0f} {foot:.0f},{end-run*.6:.0f} {foot+run*.26:.0f},{end-run*.2:.0f}C{foot+run*.2:.0f},{end-run*.9:.0f} {foot+run*.3:.0f},{end-run*1.4:.0f} {foot+run*.3:.0f},{end-run*2.2:.0f}Z'
        x = foot
    save('ink-drips', 'Blood that runs down behind the dying', w, h, group('blood', path(INK, edge + 'L0,60V0Z', 'transform="translate(6 8)"'), path('url(#dark)', edge + 'L0,60V0Z'), path(GARNET[4], shine)),
         linear('dark', [(0, GARNET[0], 1), (.4, GARNET[1], 1), (1, GARNET[2], 1)]))


def splash():
    """A splash of ink. White, because the game tints it."""
    rnd = random.Random(8)
    w, h, cx, cy = 1024, 1408, 512, 520
    blot = path('#ffffff', f'M{cx-370},{cy}C{cx-390},{cy-230} {cx-190},{cy-370} {cx+10},{cy-350}C{cx+230},{cy-370} {cx+400},{cy-190} {cx+372},{cy+20}C{cx+390},{cy+230} {cx+190},{cy+360} {cx},{cy+345}C{cx-220},{cy+370} {cx-380},{cy+210} {cx-370},{cy}Z')
    thrown = ''
    for i in range(13):                                     # splashes up and to the sides
        a = math.radians(165 + i*210/12 + rnd.uniform(-5, 5))
        far, head = rnd.uniform(390, 490), rnd.uniform(12, 34)
        at = lambda r, side: (cx + r*math.cos(a) - side*math.sin(a), cy + r*math.sin(a) + side*math.cos(a))
        (ax, ay), (bx, by), (ex, ey), (dx, dy) = at(270, -head*3.4), at(far, -head), at(far, head), at(270, head*3.4)
        (mx, my), (nx, ny) = at(far*.86, -head*.35), at(far*.86, head*.35)
        thrown += f'M{ax:.0f},{ay:.0f}Q{mx:.0f},{my:.0f} {bx:.0f},{by:.0f}A{head:.0f},{head:.0f} 0 0 1 {ex:.0f},{ey:.0f}Q{nx:.0f},{ny:.0f} {dx:.0f},{dy:.0f}Z'
    for x, half, length in ((-300, 20, 300), (-214, 13, 170), (-120, 30, 470), (-20, 15, 250), (70, 22, 380), (150, 12, 180), (212, 24, 330), (316, 12, 120)):   # runs down
        top = cy + 300*math.sqrt(1 - (x/400)**2)
        thrown += (f'M{cx+x-half*2.4:.0f},{top-70:.0f}C{cx+x-half:.0f},{top+30:.0f} {cx+x-half*.5:.0f},{top+length*.5:.0f} {cx+x-half},{top+length:.0f}'
                   f'A{half},{half} 0 0 0 {cx+x+half},{top+length:.0f}C{cx+x+half*.5:.0f},{top+length*.5:.0f} {cx+x+half:.0f},{top+30:.0f} {cx+x+half*2.4:.0f},{top-70:.0f}Z')
    save('ink-splash', 'A splash of ink that runs down the wall', w, h, group('ink', blot, path('#ffffff', thrown)))


# ------------------------------------------------------------------ particles, most of them white, because the game tints them

def particles():
    p = lambda name, title, size, *body, defs='': save(f'particle-{name}', title, size, size, list(body), defs)
    p('spark', 'A spark', 32, path('#fff6dc', 'M16,0l2.5,13.5 13.5,2.5 -13.5,2.5 -2.5,13.5 -2.5,-13.5 -13.5,-2.5 13.5,-2.5Z'))
    p('ember', 'An ember', 32, path('#ffffff', 'M16,0L24,16 16,32 8,16Z'), path('#b9b9b9', 'M16,0L24,16 16,32Z'))
    p('shard', 'A shard of a jewel', 32, path('#ffffff', 'M4,6L26,1 18,14Z'), path('#c4c4c4', 'M4,6L18,14 12,30Z'), path('#808080', 'M26,1L29,18 12,30 18,14Z'))
    p('stone', 'A chip of stone', 32, path('#e8e8e8', 'M3,12L14,2 18,14Z'), path('#b0b0b0', 'M14,2L28,8 30,21 18,14ZM3,12L18,14 8,27Z'), path('#707070', 'M30,21L19,31 8,27 18,14Z'))
    p('drop', 'A drop', 32, path('#ffffff', 'M16,1C20,10 27,14 27,21a11,10 0 0 1 -22,0C5,14 12,10 16,1Z'), path('#a0a0a0', 'M16,1C20,10 27,14 27,21a11,10 0 0 1 -13,9.8C22,26 22,12 16,1Z'))
    p('link', 'A broken link of a chain', 32, line('#ffffff', 5, 'M22,8H12A8,8 0 0 0 12,24H18'), line('#8c8c8c', 2, 'M22,10H12A6,6 0 0 0 8,20'))
    rnd = random.Random(8)
    rays = [rnd.uniform(.62, 1) for _ in range(13)]
    star = lambda r, hollow: poly([(64 + math.sin(math.tau*(i + turn)/13)*reach, 64 - math.cos(math.tau*(i + turn)/13)*reach) for i, ray in enumerate(rays) for turn, reach in ((0, r*ray), (.5, r*hollow))])
    p('burst', 'A flash that tears the dark', 128, '<circle cx="64" cy="64" r="64" fill="url(#air)"/>', path('#c8621c', star(62, .42)), path('#ffc060', star(46, .46)), path('#ffffff', star(32, .5)), defs=radial('air', [(.3, FLAME[0], .4), (1, FLAME[0], 0)]))
    p('ring', 'A ring that spreads', 128, '<circle cx="64" cy="64" r="64" fill="url(#ring)"/>', defs=radial('ring', [(.55, '#ffffff', 0), (.82, '#ffffff', .7), (.9, '#ffffff', 1), (1, '#ffffff', 0)]))


if __name__ == '__main__':
    ranges()
    witch_fire()
    beams()
    comets()
    lightnings()
    turn_lights()
    glows()
    screens()
    claws()
    drips()
    splash()
    particles()
