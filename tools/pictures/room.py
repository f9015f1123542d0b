#!/usr/bin/env python3
"""Draws the room behind the board, one for each portrait, in layers: sky, lightning, rain, wall, candle.

The screen shows 1820 x 1024 of it, and up to MARGIN more on each side while the picture shakes.
"""
import random
from kit import *

W, H, MARGIN = 1820, 1024, 80
L, T, R, B = -MARGIN, -MARGIN, W + MARGIN, H + MARGIN


def layer(name, title, body, defs=''): save(name, title, W, H, body, defs, MARGIN)


# ------------------------------------------------------------------ outside

def sky():
    defs = linear('storm', [(0, STORM[0], 1), (.45, STORM[1], 1), (.8, STORM[2], 1), (1, '#1c2b2e', 1)])
    layer('room-sky', 'The storm outside', [
        group('air', path('url(#storm)', f'M{L},{T}H400V{B}H{L}Z')),
        group('clouds', path('#16252b', 'M-80,400L0,332C30,240 70,160 120,96C170,110 180,150 230,150C290,150 300,200 350,210C372,250 390,300 400,332V380C330,360 310,400 260,380C210,360 190,420 130,396C90,380 60,410 0,392H-80Z'),
              path('#0e181c', f'M{L},300L0,270C56,190 90,130 130,86L200,{T}H400V236C320,250 300,210 250,226C200,240 180,190 130,214C90,234 70,222 0,270H{L}Z')),
        group('hills', path('#0d1719', f'M{L},730L0,720C80,680 120,700 160,676L170,640 178,676C240,690 300,660 400,700V{B}H{L}Z'))], defs)


def lightning():
    for n, (seed, start, end, branches) in enumerate([(11, (190, -90), (58, 716), ((9, (20, 560)), (13, (178, 600)), (20, (120, 690)))),
                                                      (23, (260, 40), (232, 700), ((8, (150, 470)), (15, (330, 590)))),
                                                      (31, (150, -90), (300, 690), ((7, (40, 520)), (12, (170, 660)), (18, (320, 560))))], 1):
        rnd = random.Random(seed)
        strike, bends = bolt(start, end, 9, rnd)
        strike += ''.join(bolt(bends[at], tip, 4.5, rnd, 4)[0] for at, tip in branches)
        x = (start[0] + end[0])//2
        layer(f'room-lightning-{n}', 'Lightning outside',
              [group('flash', f'<ellipse cx="{x}" cy="450" rx="330" ry="560" fill="url(#flash)"/>'), group('strike', path('#eefbfd', strike))],
              radial('flash', [(0, STORM[4], .62), (.45, STORM[3], .32), (1, STORM[3], 0)]))


def rain():
    """A tile that repeats vertically."""
    rnd = random.Random(4)
    drops = [(rnd.uniform(10, 390), rnd.uniform(0, H), rnd.uniform(40, 110)) for _ in range(54)]
    streaks = ''.join(f'M{x:.0f},{y+shift:.0f}l{-l*.1:.0f},{l:.0f}' for x, y, l in drops for shift in ((0, -H) if y + l > H else (0,)))
    save('room-rain', 'Rain', 400, H, line('#a9c7cc', 1.8, streaks, 'opacity=".4"'))


# ------------------------------------------------------------------ three walls, with holes for their windows

def wall(name, title, colours, window, solid, glazing, dressing, defs=()):
    """`colours` are those of the wall at the top, at the candle and at the bottom. The window cuts a hole into `solid`, but not into `dressing`."""
    around = f'M{L},{T}H{R}V{B}H{L}Z{window}'
    above, middle, below = colours
    layer(f'room-{name}', title, [
        f'<g id="wall" clip-path="url(#solid)">\n' + '\n'.join([path('url(#air)', f'M{L},{T}H{R}V{B}H{L}Z'), *solid, path('url(#dusk)', f'M{L},{T}H{R}V{B}H{L}Z')]) + '\n</g>',
        group('window', line(INK, 26, window), *glazing), group('dressing', *dressing)],
        [linear('air', [(0, above, 1), (.6, middle, 1), (1, below, 1)]), linear('dusk', [(0, INK, .6), (.3, INK, 0), (.7, INK, 0), (1, INK, .7)]),
         f'<clipPath id="solid"><path clip-rule="evenodd" d="{around}"/></clipPath>', *defs])


DAMASK = ('<g id="d"><path d="M0,-46C14,-28 30,-22 30,-2C30,12 18,18 8,14C14,28 8,40 0,48C-8,40 -14,28 -8,14C-18,18 -30,12 -30,-2C-30,-22 -14,-28 0,-46Z'
          'M0,-26C-8,-14 -16,-8 -14,2C-8,6 -4,2 0,-6C4,2 8,6 14,2C16,-8 8,-14 0,-26Z" fill-rule="evenodd"/></g>')


def damask(left):
    """Returns the definitions and the shapes of a wallpaper."""
    across = ''.join(f'<use href="#d" x="{x}"/>' for x in range(left, R + 40, 78))
    return [DAMASK, f'<g id="row">{across}</g>'], ''.join(f'<use href="#row" x="{39*(j % 2)}" y="{40+76*j}"/>' for j in range(-1, 14))


def salon():
    """The lady's room."""
    window = f'M22,{B}V332C22,176 116,70 200,26C284,70 378,176 378,332V{B}Z'
    bars = f'M200,20V{B}M22,332H378M22,560H378M22,790H378M22,332C60,190 200,190 200,332C200,190 340,190 378,332'
    curtain = f'M{L},{T}H158L150,0C120,60 96,120 84,210C70,330 76,420 58,520C46,590 60,650 40,720C52,800 30,900 44,1024L48,{B}H{L}Z'
    panels = range(420, R, 182)
    paper, pattern = damask(408)
    wall('lady', "The lady's salon, with the window left open", ('#0a100e', '#14231d', '#0d1512'), window,
         [f'<g id="wallpaper" fill="#1a2e25">{pattern}</g>',
          group('wainscot', path(INK, f'M392,846H{R}V{B}H392Z'), path(WOOD[1], f'M392,852H{R}V{B}H392Z'), path('#5a3a1c', f'M392,852H{R}V862H392Z'),
                path('#1a100a', ''.join(f'M{x},884h160V{B}h-160Z' for x in panels)), path(GOLD[1], ''.join(f'M{x},{B}V884h160l-6,6H{x+6}V{B}Z' for x in panels)))],
         [line(WOOD[2], 6, window, 'transform="translate(-9 0)"'), line(INK, 11, bars), line('#54727a', 2.5, f'M206,210V{B}M22,338H378M22,566H378M22,796H378')],
         [path(INK, curtain, f'stroke="{INK}" stroke-width="9"'), path('#13271f', curtain),
               path(GREEN[0], f'M40,{T}H84L76,0C60,120 44,260 46,400C44,520 30,620 24,720C26,840 14,940 18,{B}H{L}V880L0,880C16,760 14,640 22,520C26,340 20,160 40,0Z'),
               path(GREEN[1], f'M118,0L122,{T}H142L136,0C108,70 90,130 80,214C66,330 72,420 54,520C44,590 54,650 36,720C46,800 28,900 40,{B}H32C24,900 36,800 30,716C44,640 36,590 46,512C64,410 58,320 72,206C82,120 98,60 118,0Z'),
               path(GOLD[2], f'M{L},570L0,600C26,612 46,608 62,590V614C44,632 22,636 0,626L{L},600Z', f'stroke="{INK}" stroke-width="5"'), path(GOLD[3], f'M{L},572L0,602C26,614 46,610 60,594V600C44,616 22,620 0,610L{L},582Z')],
         paper)


BOOKS = ['#20140c', '#1a352b', '#3a1a12', '#2a1a0f', '#131c22', '#4a2f18', '#16281f', '#2a1a0f', '#22333c', '#20140c']


def books(name, rnd):
    """Returns a row of books that stand on y = 0. Here and there one is missing, and the next one leans."""
    backs, lights, bands = {}, '', ''
    x = L
    while x < R:
        wide, high, colour = rnd.randint(26, 54), rnd.randint(92, 142), rnd.choice(BOOKS)
        if rnd.random() < .08:
            backs[colour] = backs.get(colour, '') + f'M{x+10},0h{wide}l30,{8-high}l{-wide},-8Z'
            x += 44 + wide
            continue
        backs[colour] = backs.get(colour, '') + f'M{x},0v{-high}h{wide-2}V0Z'
        lights += f'M{x},0v{-high}h3V0Z'
        if rnd.random() < .5: bands += f'M{x+3},{14-high}h{wide-7}v5h{7-wide}ZM{x+3},-22h{wide-7}v4h{7-wide}Z'
        x += wide
    return f'<g id="{name}">' + ''.join(path(colour, shapes) for colour, shapes in backs.items()) + path('#5a3a1c', lights, 'opacity=".5"') + path(GOLD[2], bands, 'opacity=".7"') + '</g>'


def study():
    """The old man's room."""
    rnd = random.Random(19)
    window = f'M30,{B}V214C30,120 106,44 200,44C294,44 370,120 370,214V{B}Z'
    lead = ''.join(f'M{x},{T}l{B-T},{1.4*(B-T):.0f}M{x},{T}l{T-B},{1.4*(B-T):.0f}' for x in range(-900, 1400, 112))
    shelves = range(118, B, 176)
    posts = (394, 776, 1140, 1470)
    globe = (line(INK, 9, f'M104,{T}V262') + line(GOLD[2], 4, f'M104,{T}V262') + ''.join(
        f'<ellipse cx="104" cy="330" rx="{rx}" ry="{ry}" fill="none" stroke="{colour}" stroke-width="{width}" transform="rotate({turn} 104 330)"/>'
        for colour, more in ((INK, 8), (None, 0)) for rx, ry, turn, tone, width in ((66, 66, 0, GOLD[2], 9 + more), (66, 20, -24, GOLD[3], 7 + more), (22, 66, 24, GOLD[2], 6 + more)) for colour in (colour or tone,))
        + f'<circle cx="104" cy="330" r="15" fill="{GARNET[2]}" stroke="{INK}" stroke-width="5"/>' + path(GARNET[4], 'M94,326a11,11 0 0 1 9,-8l-3,6Z'))
    wall('old', "The old man's study, with the window left open", ('#0b0807', '#120c08', '#0b0807'), window,
         [group('books', *(f'<use href="#{rnd.choice("abc")}" x="{-137*i % 200 - 100}" y="{y}"/>' for i, y in enumerate(shelves))),
          group('shelves', path(INK, ''.join(f'M{L},{y}H18V{y+17}H{L}ZM394,{y}H{R}V{y+17}H394Z' for y in shelves)), path(WOOD[2], ''.join(f'M{L},{y}H18V{y+7}H{L}ZM394,{y}H{R}V{y+7}H394Z' for y in shelves)),
                path(INK, ''.join(f'M{x-4},{T}h34V{B}h-34Z' for x in posts)), path(WOOD[1], ''.join(f'M{x},{T}h26V{B}h-26Z' for x in posts)), path(WOOD[2], ''.join(f'M{x},{T}h8V{B}h-8Z' for x in posts)))],
         [f'<g clip-path="url(#panes)">{line(INK, 7, lead)}</g>', line(WOOD[2], 6, window, 'transform="translate(-8 0)"'), line(INK, 12, f'M30,560H370M30,214H370')],
         [globe],
         [f'<clipPath id="panes"><path d="{window}"/></clipPath>', *(books(name, rnd) for name in 'abc')])


def hall():
    """The knight's room."""
    rnd = random.Random(5)
    lancet = lambda x: f'M{x},{B}V300C{x},190 {x+40},110 {x+76},60C{x+112},110 {x+152},190 {x+152},300V{B}Z'
    window = lancet(36) + lancet(214)
    stones, lights = {}, ''
    for row, y in enumerate(range(T, B, 84)):
        x = L - rnd.randint(0, 90)
        while x < R:
            wide = rnd.randint(96, 190)
            tone = rnd.choice(['#12191d', '#151d21', '#10161a', '#182125'])
            stones[tone] = stones.get(tone, '') + f'M{x+3},{y+3}h{wide-6}v78h{6-wide}Z'
            lights += f'M{x+3},{y+3}h{wide-6}l-6,5h{18-wide}v68l-6,5Z'
            x += wide
    halberd = (line(INK, 22, 'M0,470V-380') + line(WOOD[2], 12, 'M0,470V-380') + line('#5a3a1c', 4, 'M-4,470V-380')
               + path(STEEL[2], 'M0,-520L12,-400 10,-350H-10L-12,-400ZM8,-400C50,-420 84,-410 104,-440C112,-380 104,-320 84,-290C70,-320 40,-340 8,-336ZM-8,-386L-70,-372 -8,-350Z', f'stroke="{INK}" stroke-width="8"')
               + path(STEEL[3], 'M0,-512L-2,-352H-9L-10,-400ZM104,-436C110,-380 102,-326 84,-296C92,-340 96,-390 92,-424Z'))
    banner = f'M-60,96H118L112,420 92,560 74,500 52,640 30,540 6,600 -20,520 -60,580Z'
    wall('knight', "The knight's hall, with the windows left open", ('#0b0f12', '#0d1215', '#0b0f12'), window,
         [group('stones', *(path(tone, shapes) for tone, shapes in stones.items()), path('#26323a', lights, 'opacity=".5"')),
          group('weapons', *(f'<g transform="translate(910 470) scale({side} 1) rotate(52)">{halberd}</g>' for side in (1, -1)))],
         [line(STEEL[2], 7, window, 'transform="translate(-7 0)"'), line(INK, 10, ''.join(f'M{x+c},{90 if c == 76 else 190}V{B}' for x in (36, 214) for c in (38, 76, 114)) + ''.join(f'M{x},{y}h152' for x in (36, 214) for y in (330, 560, 790)))],
         [line(INK, 20, 'M-80,92H138'), line(WOOD[2], 10, 'M-80,92H138'), path(NIGHT[2], banner, f'stroke="{INK}" stroke-width="8"'), path(NIGHT[1], 'M40,100H76L72,496 52,632 44,590ZM-60,100H-6L-12,548 -20,516 -60,576Z'), path(NIGHT[3], 'M104,100H115L109,418 92,548 88,536Z')])


# ------------------------------------------------------------------ a dark room with a magic lantern

def lantern():
    """Everything but a round hole, in which the game shows the slides."""
    x, y, r = W/2, H/2, 424
    lens = (1392, 792)
    paper, pattern = damask(0)
    light = lambda name, *stops: radial(name, stops, f'gradientUnits="userSpaceOnUse" cx="{x:.0f}" cy="{y:.0f}" r="{r*2.2:.0f}"')
    hole = f'M0,0H{W}V{H}H0Z M{x-r},{y}a{r},{r} 0 0 0 {2*r},0a{r},{r} 0 0 0 {-2*r},0Z'
    slits = ''.join(f'M{a},724h9v34h-9Z' for a in range(1508, 1640, 24))
    save('lantern', 'A magic lantern, and all that it leaves dark: a round light on the wall is open', W, H, [
        f'<g id="wall" clip-path="url(#outside)">' + path('#2a1a0f', f'M0,0H{W}V{H}H0Z') + f'<g fill="#4a2f18">{pattern}</g>' + path('url(#spill)', f'M0,0H{W}V{H}H0Z') + '</g>',
        group('glass', f'<circle cx="{x:.0f}" cy="{y:.0f}" r="{r}" fill="url(#edge)"/>', f'<circle cx="{x:.0f}" cy="{y:.0f}" r="{r-7}" fill="none" stroke="{STORM[3]}" stroke-opacity=".35" stroke-width="5"/>',
              f'<circle cx="{x:.0f}" cy="{y:.0f}" r="{r}" fill="none" stroke="{FLAME[0]}" stroke-opacity=".75" stroke-width="6"/>'),
        group('ray', path('url(#ray)', f'M{lens[0]},{lens[1]-26}L{x+417},{y-75}A{r},{r} 0 0 1 {x+141},{y+400}L{lens[0]},{lens[1]+30}Z')),
        group('lantern', path(INK, 'M1462,1024V748L1476,700H1520V640L1506,634V612L1536,600 1560,560H1592L1616,600 1646,612V634L1632,640V700H1676L1690,748V1024Z'),
              path(STEEL[1], 'M1472,1024V752L1484,710H1668L1680,752V1024Z'), path(STEEL[2], 'M1472,1024V752L1484,710H1560V1024Z'), path(STEEL[3], 'M1472,1024V752L1484,710H1496V1024Z'),
              path(STEEL[1], 'M1530,700V644H1622V700Z'), path(STEEL[2], 'M1530,700V644H1566V700Z'), path(GOLD[2], 'M1514,616L1542,606H1610L1638,616V630H1514Z'), path(GOLD[3], 'M1514,616L1542,606H1580L1572,630H1514Z'),
              path(STEEL[2], 'M1544,600L1566,566H1586L1608,600Z'), path(FLAME[0], slits), path(INK, 'M1462,766H1690V782H1462Z'), path(GOLD[2], 'M1464,768H1688V779H1464Z'), path(GOLD[3], 'M1464,768H1570V772H1464Z'),
              path(INK, 'M1470,800L1410,756H1384V834H1410L1470,868Z'), path(GOLD[2], 'M1470,808L1412,766V824L1470,860Z'), path(GOLD[3], 'M1470,808L1412,766V782L1470,822Z'), path(GOLD[3], 'M1390,762H1406V828H1390Z'), path(PARCHMENT[3], 'M1386,768H1392V822H1386Z'),
              path(GARNET[3], 'M1576,846c10,26 26,36 26,58a26,26 0 0 1 -52,0c0,-22 16,-32 26,-58Z', f'stroke="{GOLD[3]}" stroke-width="5"'), path(GARNET[5], 'M1566,888c-8,9 -9,16 -7,24l7,-6Z'),
              path(INK, 'M1440,1000H1712V1024H1440Z'), path(WOOD[2], 'M1444,1004H1708V1024H1444Z'))],
        [*paper, f'<clipPath id="outside"><path clip-rule="evenodd" d="{hole}"/></clipPath>', light('spill', (.44, INK, .3), (.62, INK, .7), (1, INK, .97)), light('edge', (.3, INK, 0), (.4, INK, .25), (.455, INK, .8)),
         f'<linearGradient id="ray" gradientUnits="userSpaceOnUse" x1="{lens[0]}" y1="{lens[1]}" x2="{x+r*.6:.0f}" y2="{y:.0f}"><stop offset="0" stop-color="{PARCHMENT[3]}" stop-opacity=".5"/><stop offset="1" stop-color="{FLAME[1]}" stop-opacity=".06"/></linearGradient>'])


# ------------------------------------------------------------------ candles

BRASS_ARM = path(GOLD[2], 'M-26,0H26L16,14H8C10,40 30,50 78,52V64C20,64 -4,50 -6,14H-16Z', f'stroke="{INK}" stroke-width="4"') + path(GOLD[4], 'M-24,2H6L2,8H-18Z')
SKULL = (path('#a8875a', 'M-29,24C-31,4 -16,-6 2,-6C22,-6 31,8 29,24C28,34 21,38 19,46L17,61H-15L-17,47C-25,44 -29,36 -29,24Z', f'stroke="{INK}" stroke-width="4"')
         + path('#cdb483', 'M-27,24C-29,6 -15,-4 0,-4C-8,6 -8,14 -9,22L-21,24 -22,40C-26,36 -27,30 -27,24ZM-13,48H-2V59H-13Z') + path('#5c4a30', 'M14,0C26,6 28,16 27,24C26,33 19,37 17,46L15,59H8L10,44 19,38 20,22Z')
         + path(INK, 'M-21,22L-5,20 -7,35 -18,37ZM5,20L19,22 17,35 8,35ZM-3,36H3L5,45H-5ZM-9,50h3v10h-3ZM-1,50h3v10h-3ZM7,50h3v10h-3Z') + path(PARCHMENT[2], 'M-13,-6H13L11,4 8,12 5,3 0,2 -5,9 -8,3Z', f'stroke="{INK}" stroke-width="3"'))
IRON_HOOP = (path(STEEL[2], 'M4,10L78,44V58L-8,16Z', f'stroke="{INK}" stroke-width="4"') + path(STEEL[2], 'M-36,-12L-28,0H28L36,-12V14H-36Z', f'stroke="{INK}" stroke-width="4"') + path(STEEL[4], 'M-34,-6L-28,3H8V6H-34Z')
             + path(STEEL[1], 'M-22,14H-14L-18,30ZM14,14H22L18,30Z', f'stroke="{INK}" stroke-width="3"'))


def candles():
    """Candles for the right wall. The flame is a picture of its own, which the game animates."""
    wax = path(PARCHMENT[2], 'M-11,0V-50C-6,-56 6,-56 11,-50V0Z', f'stroke="{INK}" stroke-width="4"') + path(PARCHMENT[0], 'M3,-2V-52L9,-49V-2Z')
    for name, title, foot in (('lady', 'A candle on an arm of brass', [BRASS_ARM, wax]), ('old', 'A candle on a skull', [wax, SKULL]), ('knight', 'A candle in an iron hoop', [wax, IRON_HOOP])):
        save(f'candle-{name}', title, 140, 150, f'<g transform="translate(62 78)">{"".join(foot)}</g>')
    save('candle-flame', 'A flame; its foot stays where it is', 40, 64, group('flame',
        path(FLAME[0], 'M20,2C30,22 36,32 32,46C28,60 12,60 8,46C5,32 14,22 20,2Z'), path('#fff3c4', 'M20,22C25,34 28,40 26,48C24,55 16,55 14,48C13,40 17,34 20,22Z')))


if __name__ == '__main__':
    sky()
    lightning()
    rain()
    salon()
    study()
    hall()
    candles()
    lantern()
