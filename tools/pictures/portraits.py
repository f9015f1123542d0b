#!/usr/bin/env python3
"""Draws the portraits awakened and in a faint, and their cracks. Their neutral pictures are edited by hand."""
import xml.etree.ElementTree as xml
from kit import *

SVG = 'http://www.w3.org/2000/svg'
W, H = 640, 832
xml.register_namespace('', SVG)


def everyday(name): return xml.parse(os.path.join(OUT, f'portrait-{name}.svg')).getroot()
def named(root, name): return root.find(f'.//*[@id="{name}"]')


def write(root, name, title):
    root.find(f'{{{SVG}}}title').text = title
    text = xml.tostring(root, encoding='unicode')
    unused = [i for i in re.findall(r'<(?:clipPath|radialGradient|linearGradient|g)[^>]* id="([^"]+)"', text.split('</defs>')[0]) if f'#{i}' not in text]
    for i in unused: root.find(f'{{{SVG}}}defs').remove(named(root, i))
    store(name, xml.tostring(root, encoding='unicode').replace(' />', '/>') + '\n')


def fill(root, name, *parts):
    """Replaces the shapes in a group of the picture."""
    group_ = named(root, name)
    for child in list(group_): group_.remove(child)
    group_.extend(xml.fromstring(f'<g xmlns="{SVG}">{"".join(parts)}</g>'))
    group_.attrib.pop('display', None)


def repaint(root, colours):
    for element in root.iter():
        for key in ('fill', 'stroke', 'stop-color'):
            if element.get(key) in colours: element.set(key, colours[element.get(key)])


# ------------------------------------------------------------------ the old man's third eye and the knight's blood

THIRD_EYE = ('<circle cx="306" cy="186" r="66" fill="url(#eyeglow)"/>' + path('#5c2f26', 'M306,130C332,160 332,212 306,244C280,212 280,160 306,130Z')
             + path('#ffb040', 'M306,142C325,166 325,206 306,232C287,206 287,166 306,142Z') + path(INK, 'M306,160C313,176 313,198 306,214C299,198 299,176 306,160Z') + path('#fff6d0', 'M299,166h5v9h-5z'))
BLOOD = (path(GARNET[2], 'M196,346L312,370 430,346C424,360 426,380 418,392C412,380 414,366 404,362C400,384 402,424 392,446C382,424 388,384 380,366C366,368 350,372 340,374C338,420 342,470 330,498C318,470 324,410 320,377L304,377'
              'C302,430 304,500 292,528C280,500 286,420 282,372C270,370 262,368 254,366C252,390 254,410 246,424C236,410 240,384 238,362C228,360 222,358 216,356C214,366 214,374 208,380C202,372 204,358 196,346Z')
         + path(GARNET[4], 'M290,376C292,430 292,480 290,506C284,480 288,420 284,374ZM242,364C244,386 246,400 245,410C240,396 242,380 239,363ZM326,378C328,420 330,456 329,474C323,450 327,410 322,378Z'))


# ------------------------------------------------------------------ awakened

DEAD_SKIN = dict(zip(('#f0d5a9', '#c08a5e', '#5c2f26', '#2a1413', '#e9c898', '#b07b4c', '#553020', '#21110e', '#f9e4bb', '#fff0cf'),
                     ('#b4b9aa', '#6f7e7f', '#2c3a3e', '#0c0f11', '#b4b9aa', '#6f7e7f', '#2c3a3e', '#0c0f11', '#d4d6c4', '#f0e8cb')))
TARNISHED = {'#f0d48a': '#bb8b36', '#bb8b36': '#77511f', '#77511f': '#4a2f18', '#3d2611': '#20140c'}


def awakened_lady(faint=False):
    root = everyday('lady')
    repaint(root, DEAD_SKIN | TARNISHED | {'#48543a': GARNET[2], '#17221b': GARNET[0], '#070a09': INK, '#b9a67c': GARNET[2], '#6c664c': GARNET[1], '#1c2119': GARNET[0],
                                           '#9c5128': '#4a2f18', '#e0a060': GARNET[3], '#6b3520': GARNET[1], '#4b2416': '#20140c'})
    fill(root, 'mouth', path(INK, 'M236,424C262,448 288,456 316,456C346,456 372,444 392,418C392,470 356,512 316,514C276,512 242,476 236,424Z'),
         path(GARNET[2], 'M262,470C284,488 344,488 370,464C358,492 340,506 316,507C292,506 274,494 262,470Z'),
         path('#efe0b8', ''.join(f'M{x-8},{y}L{x+8},{y+1}L{x},{y+d}Z' for x, y, d in ((256, 441, 20), (274, 449, 26), (293, 454, 20), (313, 456, 18), (333, 455, 20), (352, 450, 26), (370, 440, 20)))),
         path('#a8875a', ''.join(f'M{x-7},{y}L{x+7},{y}L{x},{y-15}Z' for x, y in ((284, 500), (302, 507), (320, 508), (338, 503)))))
    light = ['<circle cx="258" cy="354" r="70" fill="url(#eyeglow)"/><circle cx="368" cy="354" r="70" fill="url(#eyeglow)"/>',
             '<circle cx="262" cy="357" r="13" fill="#ff3a20"/><circle cx="368" cy="357" r="13" fill="#ff3a20"/>' + path('#ffe9b0', 'M262,345l4,12 -4,12 -4,-12ZM368,345l4,12 -4,12 -4,-12Z')]
    behind, before = ['', ''] if faint else light
    fill(root, 'eyes', behind, path(INK, 'M214,336C238,328 284,334 302,368C290,384 262,386 246,374C244,410 250,452 238,486C226,450 236,400 230,366C222,356 216,348 214,336ZM336,370C352,334 390,328 416,336C414,350 408,360 400,366C396,396 402,424 392,450C380,424 388,394 384,376C368,386 346,384 336,370Z'), before)
    return root


def awakened_old(faint=False):
    root = everyday('old')
    repaint(root, DEAD_SKIN | TARNISHED | {'#6b4524': GARNET[2], '#2a1a10': GARNET[0], '#0a0705': INK, '#5a1a18': '#1d2427', '#8c3a26': '#3c484c', '#2a0f0e': INK,
                                           '#b3a488': '#8a8474', '#f3e9d0': '#d8d2bc'})
    sockets = 'M218,322C240,306 290,308 306,340C300,368 256,378 234,362C222,350 216,338 218,322ZM340,346C354,326 394,320 412,332C410,354 372,372 350,362Z'
    fill(root, 'eyes', path(INK, sockets), *[] if faint else ['<circle cx="264" cy="338" r="52" fill="url(#eyeglow)"/><circle cx="376" cy="343" r="46" fill="url(#eyeglow)"/>'
         '<circle cx="264" cy="340" r="9" fill="#ffb040"/><circle cx="376" cy="345" r="8" fill="#ffb040"/><circle cx="264" cy="340" r="4" fill="#fff6d0"/><circle cx="376" cy="345" r="4" fill="#fff6d0"/>'])
    named(root, 'face').append(xml.fromstring(f'<g xmlns="{SVG}" id="third-eye">' + path(INK, 'M306,112C342,156 340,216 306,256C272,216 270,156 306,112Z') + (SHUT_THIRD_EYE if faint else THIRD_EYE) + '</g>'))
    beard = named(root, 'beard')                        # below the moustache, which is the last four paths
    beard.insert(len(beard) - 4, xml.fromstring(f'<g xmlns="{SVG}" id="mouth">' + path(INK, 'M256,490H382C386,566 356,640 320,644C282,640 254,566 256,490Z')
        + path(GARNET[1], 'M284,588C302,572 338,572 354,586C346,616 334,632 320,633C304,632 292,616 284,588Z')
        + path('#cdb483', ''.join(f'M{x-w},480H{x+w}L{x+2},{y}Z' for x, w, y in ((274, 9, 536), (294, 9, 552), (315, 10, 528), (337, 9, 556), (358, 8, 540)))) + '</g>'))
    root.remove(named(root, 'eyeglass'))
    return root


def awakened_knight(faint=False):
    root = everyday('knight')
    repaint(root, TARNISHED | {'#f0e8cb': '#b4b9aa', '#b4b9aa': '#6f7e7f', '#6f7e7f': '#3c484c', '#3c484c': '#1d2427', '#1d2427': '#11171a', '#2f4650': GARNET[2], '#141d20': GARNET[0],
                               '#7fb4c6': GARNET[3], '#d6f0f6': GARNET[4], '#d8fbff': '#ffe0a0', '#58c8e8': '#ff5a30', '#0a5a90': '#b00010', '#bd1826': '#e8483a', '#830d1b': '#bd1826', '#4a0710': '#830d1b'})
    fill(root, 'eyes', BLOOD, *[] if faint else ['<circle cx="256" cy="340" r="76" fill="url(#eyeglow)"/><circle cx="368" cy="340" r="76" fill="url(#eyeglow)"/>',
         path('#ff5a30', 'M212,322L292,340C282,358 232,350 212,322ZM412,322L332,340C342,358 392,350 412,322Z'), path('#ffe9b0', 'M234,332L278,342C268,350 244,346 234,332ZM390,332L346,342C356,350 380,346 390,332Z')])
    named(root, 'helm').append(xml.fromstring(f'<g xmlns="{SVG}" id="split">' + path(INK, 'M296,112L330,110 322,150 334,186 316,214 328,254 312,300 306,254 318,216 302,188 314,152Z')
        + path(GARNET[2] if faint else '#ff5a30', 'M306,114L320,113 315,152 326,187 309,215 320,254 312,286 311,254 322,215 310,188 320,152Z') + '</g>'))
    return root


# ------------------------------------------------------------------ in a faint: the head sinks

SHUT_THIRD_EYE = path('#2c3a3e', 'M306,130C332,160 332,212 306,244C280,212 280,160 306,130Z') + path(INK, 'M302,136H309L311,190 308,238H304L301,190Z')
HEADS = {'lady': (['figure'], 'rotate(11 318 640)'), 'old': (['hair-sides', 'face', 'nose', 'eyes', 'brows', 'beard'], 'rotate(-9 318 560)'), 'knight': (['plume', 'helm', 'eyes'], 'rotate(13 312 560)')}


def sink(root, name):
    parts, turn = HEADS[name]
    for part in parts: named(root, part).set('transform', f'{named(root, part).get("transform", "")} {turn}'.strip())


def sleeping(name):
    """Returns the neutral picture with shut eyes."""
    root = everyday(name)
    if name == 'lady':
        fill(root, 'eyes', path('#d6a273', 'M214,338C226,318 284,316 300,364C282,388 240,382 214,338Z'), path('#7a4534', 'M338,364C352,318 404,316 424,336C400,380 356,388 338,364Z'),
             path(INK, 'M210,340C226,358 234,358 240,362C258,376 280,376 300,362C284,388 250,388 232,368C222,362 214,352 210,340ZM426,338C410,356 404,357 398,361C380,375 358,376 338,362C354,388 388,387 406,367C416,361 422,350 426,338Z'))
        fill(root, 'brows', path(INK, 'M302,314C276,300 246,302 216,322C242,292 282,288 306,304ZM338,304C362,287 396,290 424,316C396,298 366,300 342,314Z'))
        fill(root, 'mouth', path('#701019', 'M284,466C296,456 306,451 314,456C322,451 334,456 348,464L340,474H292Z'), path('#1a0408', 'M284,466C302,462 332,462 348,464C342,484 328,494 316,494C302,494 290,482 284,466Z'),
             path('#b41e28', 'M286,470C294,488 306,490 316,490C328,490 340,482 347,468C344,492 332,506 316,506C300,506 288,490 286,470Z'))
    if name == 'old':
        fill(root, 'eyes', path('#b07b4c', 'M228,336C244,306 290,306 304,342C284,360 248,358 228,336Z'), path('#3a2016', 'M344,344C358,318 394,316 408,336C392,356 360,360 344,344Z'),
             path(INK, 'M226,336C250,354 284,354 306,340C288,366 248,366 226,336ZM342,342C362,354 390,352 410,336C394,364 358,366 342,342Z'))
        fill(root, 'eyeglass', line(INK, 5, 'M200,560C188,590 186,612 188,640'), line(GOLD[3], 2.5, 'M200,560C188,590 186,612 188,640', 'stroke-dasharray="6 3"'),
             '<g transform="translate(188 680)"><ellipse rx="36" ry="42" fill="#fff3cf" fill-opacity=".1" stroke="#0b0807" stroke-width="11"/><ellipse rx="36" ry="42" fill="none" stroke="#77511f" stroke-width="6"/>'
             + line(GOLD[4], 5, 'M-35,6A36,42 0 0 1 14,-39') + '</g>')
    if name == 'knight': fill(root, 'eyes')
    return root


# ------------------------------------------------------------------ cracks, drawn over any portrait

def crack(points, width):
    """Returns a crack along some points. It gets thinner towards its end."""
    n = len(points) - 1
    left, right = [], []
    for i, (x, y) in enumerate(points):
        (ax, ay), (bx, by) = points[max(0, i-1)], points[min(n, i+1)]
        length = math.hypot(bx-ax, by-ay)
        half = width*(1-i/n)**.8/2
        nx, ny = -(by-ay)/length*half, (bx-ax)/length*half
        left.append((round(x+nx), round(y+ny)))
        right.append((round(x-nx*(.4 if i % 2 else 1)), round(y-ny*(.4 if i % 2 else 1))))
    return poly(left + right[::-1])


BLOWS = [  # each stage adds one: cracks with their widths, and holes
    ([(34, [(566, 120), (520, 176), (478, 170), (452, 232), (404, 250), (392, 306), (350, 330)]), (20, [(478, 170), (500, 240), (484, 300), (510, 360)]), (16, [(452, 232), (400, 200), (372, 212), (330, 186)])], ''),
    ([(38, [(74, 660), (132, 628), (150, 574), (210, 566), (236, 508), (292, 500), (316, 452)]), (22, [(210, 566), (262, 602), (318, 588), (372, 624)]), (20, [(150, 574), (128, 508), (152, 462), (136, 400)])],
     'M566,74V196L520,176 506,128 470,74Z'),
    ([(34, [(300, 74), (318, 138), (288, 182), (312, 244), (290, 296)]), (36, [(566, 520), (506, 498), (470, 520), (420, 476), (384, 484), (350, 440)]), (20, [(470, 520), (452, 580), (476, 630), (456, 700)]),
      (22, [(74, 280), (128, 300), (160, 276), (214, 300), (250, 290)])],
     'M74,590L132,628 118,690 150,758H74Z M258,74H352L318,138 288,126Z M566,450V580L506,498 528,470Z'),
]


TORN = ('M74,176 132,206 102,74H206L232,180 262,112 292,74H424L410,164 466,128 498,74H566V222L494,258 566,322V508L474,492 538,590 566,632V758H424'
        'L406,646 372,704 350,758H206L216,672 164,722 128,758H74V566L166,592 112,486 74,438V306L148,332Z')


def cracks():
    for stage in (1, 2, 3):
        lines = ''.join(crack(points, width) for blow, _ in BLOWS[:stage] for width, points in blow) + ''.join(fallen for _, fallen in BLOWS[:stage])
        save(f'crack-{stage}', f'Cracks in a portrait, stage {stage}', W, H,
             [group('edge', path('#d6f0f6', lines, 'opacity=".8" transform="translate(4 4)"')), group('cracks', path(INK, lines))])
    save('crack-4', 'Rags are left of the canvas', W, H, [group('hole', path(INK, TORN))])


if __name__ == '__main__':
    for name, who, awakened in (('lady', 'The lady', awakened_lady), ('old', 'The old man', awakened_old), ('knight', 'The knight', awakened_knight)):
        write(awakened(), f'portrait-{name}-awake', f'{who}, awakened')
        for root, picture in ((sleeping(name), f'portrait-{name}-faint'), (awakened(faint=True), f'portrait-{name}-awake-faint')):
            sink(root, name)
            write(root, picture, f'{who} in a faint')
    cracks()
