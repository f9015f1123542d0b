#!/usr/bin/env python3
"""The room behind the board, in layers of the same size (28.44 x 16 units): sky, lightning, rain, wall, candle."""
import random
from kit import *

W, H = 1820, 1024
WINDOW = 'M22,1024V332C22,176 116,70 200,26C284,70 378,176 378,332V1024Z'
CANDLE = (1764, 760)


def sky():
    defs = linear('storm', [(0, STORM[0], 1), (.45, STORM[1], 1), (.8, STORM[2], 1), (1, '#1c2b2e', 1)])
    save('room-sky', 'The storm outside', W, H, [
        group('air', path('url(#storm)', 'M0,0H400V1024H0Z')),
        group('clouds', path('#16252b', 'M0,332C30,240 70,160 120,96C170,110 180,150 230,150C290,150 300,200 350,210C372,250 390,300 400,332V380C330,360 310,400 260,380C210,360 190,420 130,396C90,380 60,410 0,392Z'),
              path('#0e181c', 'M0,270C56,190 90,130 130,86L200,0H400V236C320,250 300,210 250,226C200,240 180,190 130,214C90,234 70,222 0,270Z')),
        group('hills', path('#0d1719', 'M0,720C80,680 120,700 160,676L170,640 178,676C240,690 300,660 400,700V1024H0Z'))], defs)


def lightning():
    """Three strikes, so that no two flashes look alike."""
    for n, (seed, start, end, branches) in enumerate([(11, (190, -20), (58, 716), ((9, (20, 560)), (13, (178, 600)), (20, (120, 690)))),
                                                      (23, (260, 40), (232, 700), ((8, (150, 470)), (15, (330, 590)))),
                                                      (31, (150, 20), (300, 690), ((7, (40, 520)), (12, (170, 660)), (18, (320, 560))))], 1):
        rnd = random.Random(seed)
        strike, bends = bolt(start, end, 9, rnd)
        strike += ''.join(bolt(bends[at], tip, 4.5, rnd, 4)[0] for at, tip in branches)
        x = (start[0] + end[0])//2
        save(f'room-lightning-{n}', 'Lightning outside', W, H,
             [group('flash', f'<ellipse cx="{x}" cy="450" rx="330" ry="560" fill="url(#flash)"/>'), group('strike', path('#eefbfd', strike))],
             radial('flash', [(0, STORM[4], .62), (.45, STORM[3], .32), (1, STORM[3], 0)]))


def rain():
    """Falls for ever: the top edge fits the bottom edge."""
    rnd = random.Random(4)
    drops = [(rnd.uniform(10, 390), rnd.uniform(0, H), rnd.uniform(40, 110)) for _ in range(54)]
    streaks = ''.join(f'M{x:.0f},{y+shift:.0f}l{-l*.1:.0f},{l:.0f}' for x, y, l in drops for shift in ((0, -H) if y + l > H else (0,)))
    save('room-rain', 'Rain', 400, H, line('#a9c7cc', 1.8, streaks, 'opacity=".4"'))


def wall():
    damask = ('<g id="d"><path d="M0,-46C14,-28 30,-22 30,-2C30,12 18,18 8,14C14,28 8,40 0,48C-8,40 -14,28 -8,14C-18,18 -30,12 -30,-2C-30,-22 -14,-28 0,-46Z'
              'M0,-26C-8,-14 -16,-8 -14,2C-8,6 -4,2 0,-6C4,2 8,6 14,2C16,-8 8,-14 0,-26Z" fill-rule="evenodd"/></g>')
    across = ''.join(f'<use href="#d" x="{x}"/>' for x in range(408, W + 40, 78))
    pattern = ''.join(f'<use href="#row" x="{39*(j % 2)}" y="{40+76*j}"/>' for j in range(11))
    defs = [linear('paper', [(0, '#0a100e', 1), (.6, '#14231d', 1), (1, '#0d1512', 1)]),
            linear('dusk', [(0, INK, .6), (.3, INK, 0), (.7, INK, 0), (1, INK, .7)]), damask, f'<clipPath id="right"><path d="M394,0H{W}V{H}H394Z"/></clipPath>', f'<g id="row">{across}</g>']
    bars = 'M200,20V1024M22,332H378M22,560H378M22,790H378M22,332C60,190 200,190 200,332C200,190 340,190 378,332'
    curtain = 'M0,0H150C120,60 96,120 84,210C70,330 76,420 58,520C46,590 60,650 40,720C52,800 30,900 44,1024H0Z'
    panels = range(420, W, 182)
    save('room', 'The room, with the window left open', W, H, [
        group('ground', path('url(#paper)', f'M0,0H{W}V{H}H0Z{WINDOW}', 'fill-rule="evenodd"')),
        group('window', line(INK, 26, WINDOW), line(WOOD[2], 6, WINDOW, 'transform="translate(-9 0)"'), line(INK, 11, bars), line('#54727a', 2.5, 'M206,210V1024M22,338H378M22,566H378M22,796H378')),
        group('curtain', path(INK, curtain, f'stroke="{INK}" stroke-width="9"'), path('#13271f', curtain),
              path(GREEN[0], 'M40,0H76C60,120 44,260 46,400C44,520 30,620 24,720C26,840 14,940 18,1024H0V880C16,760 14,640 22,520C26,340 20,160 40,0Z'),
              path(GREEN[1], 'M118,0H136C108,70 90,130 80,214C66,330 72,420 54,520C44,590 54,650 36,720C46,800 28,900 40,1024H32C24,900 36,800 30,716C44,640 36,590 46,512C64,410 58,320 72,206C82,120 98,60 118,0Z'),
              path(GOLD[2], 'M0,600C26,612 46,608 62,590V614C44,632 22,636 0,626Z', f'stroke="{INK}" stroke-width="5"'), path(GOLD[3], 'M0,602C26,614 46,610 60,594V600C44,616 22,620 0,610Z')),
        f'<g id="wallpaper" fill="#1a2e25" clip-path="url(#right)">{pattern}</g>',
        group('wainscot', path(INK, f'M392,846H{W}V{H}H392Z'), path(WOOD[1], f'M392,852H{W}V{H}H392Z'), path('#5a3a1c', f'M392,852H{W}V862H392Z'),
              path('#1a100a', ''.join(f'M{x},884h160V{H}h-160Z' for x in panels)), path(GOLD[1], ''.join(f'M{x},1018V884h160l-6,6H{x+6}V1018Z' for x in panels))),
        path('url(#dusk)', f'M392,0H{W}V{H}H392Z', 'id="vignette"')], defs)


def candle():
    """On the right wall. The flame is a picture of its own: stretch it a little, never in step with the glow."""
    save('candle', 'The candle on the wall', 140, 150, f'<g id="sconce" transform="translate(62 78)">' + ''.join([
        path(GOLD[2], 'M-26,0H26L16,14H8C10,40 30,50 78,52V64C20,64 -4,50 -6,14H-16Z', f'stroke="{INK}" stroke-width="4"'), path(GOLD[4], 'M-24,2H6L2,8H-18Z'),
        path(PARCHMENT[2], 'M-11,0V-50C-6,-56 6,-56 11,-50V0Z', f'stroke="{INK}" stroke-width="4"'), path(PARCHMENT[0], 'M3,-2V-52L9,-49V-2Z')]) + '</g>')
    save('candle-flame', 'A flame; its foot stays where it is', 40, 64, group('flame',
        path(FLAME[0], 'M20,2C30,22 36,32 32,46C28,60 12,60 8,46C5,32 14,22 20,2Z'), path('#fff3c4', 'M20,22C25,34 28,40 26,48C24,55 16,55 14,48C13,40 17,34 20,22Z')))


if __name__ == '__main__':
    sky()
    lightning()
    rain()
    wall()
    candle()
