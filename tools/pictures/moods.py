#!/usr/bin/env python3
"""Draws the moods of the portraits and of the hero. They are changes of the neutral pictures, which are edited by hand."""
import copy
from portraits import *

MOODS = ['mocking', 'angry', 'caught', 'weary']


def parts(*shapes): return list(xml.fromstring(f'<g xmlns="{SVG}">{"".join(shapes)}</g>'))


def turned(shapes, transform):
    """Returns copies of some shapes, moved or turned together."""
    moved = parts(f'<g transform="{transform}"/>')[0]
    moved.extend(copy.deepcopy(shape) for shape in shapes)
    return moved


def edged(shape, colour, width=10): return path(INK, shape, f'stroke="{INK}" stroke-width="{width}" stroke-linejoin="round"') + path(colour, shape)


def hand(fingers, colours):
    """Returns fingers, each given by x and y of its root, angle and length, in three colours from light to dark."""
    light, half, dark = colours
    out = ''
    for x, y, angle, length in fingers:
        k = length / 90
        out += (f'<g transform="translate({x} {y}) rotate({angle}) scale(1 {num(k)})">' + path(INK, 'M-19,8C-20,-40 -17,-74 -12,-88C-6,-98 6,-98 12,-88C17,-74 20,-40 19,8Z') + path(half, 'M-13,8C-14,-40 -12,-70 -8,-82C-3,-90 3,-90 8,-82C12,-70 14,-40 13,8Z')
                + path(light, 'M-13,8C-14,-40 -12,-70 -8,-82C-3,-90 1,-90 3,-86C-3,-60 1,-30 -2,8Z') + path(dark, 'M13,8C14,-40 12,-70 8,-82C10,-50 6,-20 7,8Z') + '</g>')
    return out


# ------------------------------------------------------------------ the lady

FAN = ('#b9a67c', '#6c664c', '#1c2119')


def fan(x, y, radius, start, end, folds, edge=12):
    """Returns an open fan, or only its pleats if `edge` is 0."""
    at = lambda angle, r: (x + r*math.cos(math.radians(angle)), y + r*math.sin(math.radians(angle)))
    step, inner = (end-start) / folds, radius*.42 if edge else 0
    tones, rim, sticks = dict.fromkeys(FAN, ''), [], ''
    for i in range(folds):
        a, b = start + i*step, start + (i+1)*step
        middle = a + step*(.5 if edge or i < folds*.5 else .3)
        rim += [at(a, radius), at(middle, radius*1.035)]
        light, dark = (FAN[0], FAN[1]) if i < folds*(.62 if edge else .5) else (FAN[1], FAN[2])
        tones[light] += poly([at(a, inner), at(a, radius), at(middle, radius*1.035), at(middle, inner)])
        tones[dark] += poly([at(middle, inner), at(middle, radius*1.035), at(b, radius), at(b, inner)])
        sticks += poly([(x, y), at(a + step*.1, inner), at(b - step*.3, inner)])
    rim.append(at(end, radius))
    guard = poly([(x, y), at(start-1.5, radius*1.04), at(start+1.5, radius*1.04)])
    pleats = ''.join(path(c, d) for c, d in tones.items())
    return pleats if not edge else (path(INK, poly([(x, y), *rim]), f'stroke="{INK}" stroke-width="{edge}" stroke-linejoin="round"') + path(GOLD[2], sticks) + pleats
                                    + path(GOLD[3], guard, f'stroke="{INK}" stroke-width="3"'))


SHUT_FAN = (path(INK, 'M198,728L96,386 108,362 124,370 134,354 148,364 158,352 170,374 214,724Z', f'stroke="{INK}" stroke-width="11" stroke-linejoin="round"') + path(FAN[1], 'M200,720L108,374 124,370 134,354 148,364 158,352 168,376 212,716Z')
            + path(FAN[0], 'M200,728L116,378 124,370 134,354 138,366 206,716Z') + path(INK, 'M206,700L144,372 150,368 209,700Z') + path(GOLD[3], 'M196,728L96,386 108,364 116,384 204,728Z') + path(GOLD[4], 'M190,700L98,386 104,376 194,690Z') + path(GOLD[1], 'M206,728L160,380 170,376 214,724Z'))
DROP = '<path fill="#bd1826" stroke="#bb8b36" stroke-width="5" transform="translate(296 486) rotate(18)" d="M0,0c7,18 18,26 18,41a18,18 0 0 1 -36,0c0,-15 11,-23 18,-41Z"/>'

LADY = {
    'mocking': dict(
        brows=path(INK, 'M306,322C286,282 252,266 210,288C242,250 290,254 312,310Z M336,328C360,306 394,300 426,316C396,310 366,318 340,340Z'),
        eyes=path('#f7ead0', 'M236,358C250,346 276,347 294,362C278,368 252,368 236,358Z') + path('#c9a684', 'M344,362C360,347 388,346 402,356C388,367 360,368 344,362Z')
             + '<circle cx="270" cy="356" r="11" fill="#3a6a55"/><circle cx="378" cy="355" r="11" fill="#2d5546"/><circle cx="270" cy="356" r="5.5" fill="#0b0807"/><circle cx="378" cy="355" r="5.5" fill="#0b0807"/>' + path('#fff6dc', 'M262,352h6v5h-6zM370,352h5v5h-5z')
             + path('#d6a273', 'M224,350C236,312 284,310 300,364C280,348 250,344 224,350Z M238,362C256,372 278,372 292,364C280,380 252,380 238,362Z') + path('#7a4534', 'M338,364C354,312 398,314 412,350C390,342 360,346 338,364Z M348,365C364,372 386,370 400,360C390,376 364,380 348,365Z')
             + path(INK, 'M208,336C222,348 232,350 240,349C258,341 282,348 300,366C280,358 254,355 234,362C224,360 214,350 208,336ZM338,366C358,347 384,341 402,348C410,350 420,344 428,332C424,352 416,360 404,361C386,354 358,358 338,366Z'),
        mouth=path('#701019', 'M272,458C290,460 304,452 314,457C326,453 352,446 378,424C370,462 342,488 314,488C294,487 280,476 272,458Z') + path('#f3e9d0', 'M300,466C324,466 350,456 368,438C358,460 338,472 318,473C310,473 304,471 300,466Z')
              + path('#b41e28', 'M278,467C300,480 342,478 368,450C354,480 336,489 314,489C298,488 286,480 278,467Z') + path('#ee8a6c', 'M298,480C306,483 316,483 324,481C318,487 304,487 298,480Z') + line(INK, 4, 'M266,452C280,464 300,466 318,465C344,462 366,446 380,424L388,412', 'stroke-linecap="round"')),
    'angry': dict(
        brows=path(INK, 'M310,348C284,320 248,304 210,300C246,282 292,296 316,334Z M332,342C354,308 388,286 428,286C396,300 364,322 336,354Z'),
        eyes=path('#f7ead0', 'M234,350L298,366C282,378 250,376 234,350Z') + path('#c9a684', 'M340,366L406,346C394,374 358,380 340,366Z')
             + '<circle cx="266" cy="363" r="10" fill="#3a6a55"/><circle cx="370" cy="362" r="10" fill="#2d5546"/><circle cx="266" cy="363" r="5" fill="#0b0807"/><circle cx="370" cy="362" r="5" fill="#0b0807"/>'
             + path(INK, 'M206,330C226,336 262,342 302,370C276,364 250,358 236,358C222,354 212,344 206,330ZM336,370C366,346 398,336 430,328C424,346 414,354 404,356C388,356 362,362 336,370Z'),
        mouth=path('#701019', 'M280,482C290,466 304,458 314,462C326,458 342,464 354,480C336,473 300,474 280,482Z') + path('#b41e28', 'M288,479C306,474 332,473 346,477C338,488 328,491 317,491C304,491 294,488 288,479Z') + line(INK, 4, 'M280,486C290,477 302,474 316,474C334,474 348,472 358,464', 'stroke-linecap="round"')),
    'caught': dict(
        brows=path(INK, 'M304,294C282,270 248,268 214,292C242,248 288,248 308,282Z M338,282C360,250 396,246 426,274C398,260 366,268 342,296Z'),
        eyes=path('#f7ead0', 'M230,354C240,328 282,326 297,361C282,380 246,380 230,354Z') + path('#c9a684', 'M341,361C356,327 396,327 409,350C398,379 358,382 341,361Z')
             + '<circle cx="280" cy="354" r="11.5" fill="#3a6a55"/><circle cx="393" cy="352" r="11.5" fill="#2d5546"/><circle cx="281" cy="354" r="5" fill="#0b0807"/><circle cx="394" cy="352" r="5" fill="#0b0807"/>' + path('#fff6dc', 'M274,347h5v5h-5zM387,346h5v5h-5z')
             + path(INK, 'M210,342C226,346 234,340 242,332C262,318 288,328 302,366C284,342 254,334 238,350C226,358 216,352 210,342ZM336,366C350,328 384,318 400,332C410,340 416,342 426,336C424,352 412,358 402,348C386,334 356,340 336,366Z'),
        mouth=path('#701019', 'M288,470C298,460 308,456 315,460C322,456 332,461 342,468C328,474 302,474 288,470Z') + path('#b41e28', 'M292,472C306,475 328,474 340,469C334,482 326,486 316,486C304,486 296,482 292,472Z')),
    'weary': dict(
        brows=path(INK, 'M310,292C280,300 248,314 212,344C234,304 274,284 310,286Z M334,288C366,284 402,300 432,336C402,310 366,300 334,294Z'),
        eyes=path('#d6a273', 'M214,344C226,318 284,316 300,362C282,382 240,380 214,344Z') + path('#7a4534', 'M338,362C352,318 404,318 424,342C400,376 356,384 338,362Z') + path('#f7ead0', 'M238,364C254,360 276,362 292,366C278,374 252,374 238,364Z') + path('#c9a684', 'M346,366C362,361 386,360 400,362C386,372 362,374 346,366Z')
             + path('#3a6a55', 'M248,362H268C266,371 250,371 248,362Z') + path('#2d5546', 'M356,363H376C374,371 358,371 356,363Z')
             + path(INK, 'M208,350C224,360 234,360 242,359C260,356 282,358 302,366C280,366 254,365 236,370C222,368 212,360 208,350ZM336,366C358,358 382,355 400,357C410,358 420,354 430,344C424,362 414,367 402,368C384,364 358,365 336,366Z'),
        mouth=path('#701019', 'M286,474C296,463 306,457 314,461C322,457 334,463 346,472C332,471 300,473 286,474Z') + path('#b41e28', 'M288,475C302,472 332,471 345,473C338,484 328,488 316,488C302,488 294,484 288,475Z') + line(INK, 3.5, 'M280,480C290,473 302,471 314,472C330,471 342,473 352,479', 'stroke-linecap="round"')),
}


def lady(mood):
    root, m = everyday('lady'), LADY[mood]
    for name in ('brows', 'eyes', 'mouth'): fill(root, name, m[name])
    figure, collar = named(root, 'figure'), named(root, 'collar')
    if mood == 'mocking': fill(root, 'collar', fan(320, 600, 400, -168, -12, 24, edge=0))
    if mood == 'weary': collar.set('transform', 'translate(-20 90) rotate(-30 320 600)')
    if mood in ('angry', 'caught'):                     # the collar is now a fan in her hand, in front of the frame
        figure.remove(collar)
        root.insert(list(root).index(named(root, 'hand')), parts(f'<g id="fan">{SHUT_FAN if mood == "angry" else fan(206, 716, 316, -112, -22, 13) + DROP}</g>')[0])
    return root


# ------------------------------------------------------------------ the old man

MOUSTACHE = {
    'mocking': [('#26211d', 'M318,460C286,450 256,472 234,484C212,494 196,480 192,452C176,492 200,532 242,526C280,520 306,512 320,494C336,510 366,518 400,514C448,508 470,462 452,416C448,454 430,472 408,466C384,456 350,448 318,460Z'),
                ('#f3e9d0', 'M316,466C288,458 264,480 240,490C218,500 200,490 194,472C188,502 208,524 242,518C278,512 302,504 318,486Z'), ('#b3a488', 'M304,478C280,480 262,498 240,505C224,510 208,506 200,498C208,518 224,521 242,518C278,512 302,504 318,486L317,474Z'),
                ('#5c5347', 'M322,466C350,456 380,466 406,474C430,482 446,466 452,440C458,476 434,508 400,506C368,508 340,502 322,486Z')],
    'angry': [('#26211d', 'M318,456C290,444 250,456 206,500L222,498C206,514 198,530 196,548C216,530 232,524 246,524C242,532 240,540 240,548C268,524 300,514 320,490C340,514 372,522 398,546C398,538 396,530 392,522C408,522 424,528 442,544C440,526 432,512 418,496L432,498C392,454 348,444 318,456Z'),
              ('#f3e9d0', 'M316,462C288,452 254,466 222,494L236,492C220,504 210,516 206,530C222,518 240,514 258,516L252,532C276,514 300,506 318,484Z'), ('#b3a488', 'M304,478C276,482 256,496 236,512L258,516 252,532C276,514 300,506 318,484L317,474Z'),
              ('#5c5347', 'M322,462C350,452 384,466 414,492L402,492C416,502 426,514 432,526C416,518 400,514 382,514L388,530C364,514 340,506 322,484Z')],
    'weary': [('#26211d', 'M318,462C286,458 252,482 236,530C230,556 230,584 236,610C258,572 292,532 320,496C346,532 378,566 400,602C406,576 406,550 398,524C380,478 350,456 318,462Z'),
              ('#f3e9d0', 'M316,468C288,466 260,490 246,530C240,550 240,570 242,588C262,556 292,518 318,488Z'), ('#b3a488', 'M304,482C280,492 262,524 252,562C270,538 296,512 318,488L317,476Z'),
              ('#5c5347', 'M322,468C350,464 374,488 390,526C396,546 396,562 394,580C374,548 344,516 322,488Z')],
}
BRISTLING = (path('#26211d', 'M214,396C200,470 190,530 170,596L202,584C188,634 168,674 138,712L190,694C184,732 176,764 162,802L222,756 240,826 276,772 306,832 332,774 364,828 386,766 430,806C424,772 416,744 410,718L462,744C442,708 430,678 422,648L456,658C438,600 434,540 424,396C410,440 380,470 352,478H286C252,470 226,440 214,396Z')
             + path('#b3a488', 'M217,410C206,480 200,540 186,584L214,576C204,626 186,668 162,698L206,684C200,722 192,750 184,778L232,738 246,802 276,748 302,808C316,740 320,640 318,520C280,490 236,470 217,410Z')
             + path('#f3e9d0', 'M219,418C212,480 208,530 198,572L226,564C218,614 206,652 186,684L226,670C222,702 216,726 210,748C238,718 248,680 246,640C240,580 236,500 240,460ZM250,474C250,540 264,600 278,650C288,690 292,730 300,786C314,720 306,660 294,610C284,570 280,530 282,492Z')
             + path('#5c5347', 'M356,520C352,590 346,650 344,700L362,804 380,748 412,782C404,740 398,700 394,664L428,698C402,620 392,560 390,500Z'))
FALLING_GLASS = (line(INK, 5, 'M200,610C240,640 250,560 204,548C160,540 136,520 146,492') + line(GOLD[3], 2.5, 'M200,610C240,640 250,560 204,548C160,540 136,520 146,492', 'stroke-dasharray="6 3"')
                 + '<g transform="translate(150 446) rotate(-28)"><ellipse rx="34" ry="45" fill="#fff3cf" fill-opacity=".3" stroke="#0b0807" stroke-width="12"/><ellipse rx="34" ry="45" fill="none" stroke="#bb8b36" stroke-width="6"/>' + line(GOLD[4], 5, 'M-32,6A34,45 0 0 1 14,-41') + '</g>')
HANGING_GLASS = (line(INK, 5, 'M214,440C188,520 182,590 188,640') + line(GOLD[3], 2.5, 'M214,440C188,520 182,590 188,640', 'stroke-dasharray="6 3"')
                 + '<g transform="translate(188 680)"><ellipse rx="40" ry="44" fill="#fff3cf" fill-opacity=".25" stroke="#0b0807" stroke-width="12"/><ellipse rx="40" ry="44" fill="none" stroke="#bb8b36" stroke-width="6"/>' + line(GOLD[4], 5, 'M-38,6A40,44 0 0 1 16,-41') + '</g>')

OLD = {
    'mocking': dict(brows=('translate(-4 -34) rotate(-8 314 322)', 'translate(0 10) rotate(6 334 322)'),
        eyes=path('#f6e8c8', 'M238,338C252,324 280,324 296,340C280,347 252,347 238,338Z') + '<circle cx="272" cy="335" r="10" fill="#7a6a3a"/><circle cx="272" cy="335" r="5" fill="#0b0807"/>' + path('#fff6dc', 'M265,330h5v5h-5z')
             + path('#b07b4c', 'M238,342C254,352 280,352 296,342C284,364 250,364 238,342Z') + path(INK, 'M228,338C246,312 286,312 304,346C284,328 254,326 238,340ZM238,340C256,349 280,349 298,340C282,356 252,356 238,340Z')
             + path(INK, 'M340,352C354,326 394,322 412,344C394,334 364,336 348,356Z')),
    'angry': dict(brows=('translate(8 22) rotate(26 314 322) translate(314 322) scale(1.12 1.3) translate(-314 -322)', 'translate(-6 22) rotate(-26 334 322) translate(334 322) scale(1.12 1.3) translate(-334 -322)'),
        eyes=path('#f6e8c8', 'M236,334L300,348C284,358 250,356 236,334Z') + path('#b9936a', 'M346,348L406,332C396,354 364,358 346,348Z') + '<circle cx="272" cy="346" r="9" fill="#7a6a3a"/><circle cx="372" cy="345" r="8" fill="#6a5a34"/><circle cx="272" cy="346" r="4" fill="#0b0807"/><circle cx="372" cy="345" r="4" fill="#0b0807"/>'
             + path(INK, 'M228,326L306,346V356C280,344 256,338 236,338ZM340,356V346L412,324 404,336C386,338 362,346 340,356ZM240,342C254,360 280,362 302,354C286,368 250,366 240,342Z')),
    'caught': dict(brows=('translate(-4 -46) rotate(-6 314 322)', 'translate(4 -46) rotate(6 334 322)'),
        eyes=path('#f6e8c8', 'M232,338C242,312 288,310 302,340C288,364 244,364 232,338Z') + path('#d9b48a', 'M345,343C354,316 396,314 408,338C398,362 358,364 345,343Z') + '<circle cx="283" cy="337" r="11" fill="#7a6a3a"/><circle cx="391" cy="338" r="10" fill="#6a5a34"/><circle cx="284" cy="337" r="5" fill="#0b0807"/><circle cx="392" cy="338" r="4.5" fill="#0b0807"/>' + path('#fff6dc', 'M277,330h5v5h-5zM385,332h5v5h-5z')
             + path(INK, 'M224,340C236,298 294,296 308,348C290,318 248,316 236,342ZM338,350C350,304 400,302 414,338C396,318 360,320 346,350ZM236,344C250,370 284,370 300,346C286,376 246,378 236,344ZM348,348C362,370 396,366 406,342C396,374 360,376 348,348Z')),
    'weary': dict(brows=('translate(0 -20) rotate(-34 314 322) translate(314 322) scale(1.14 1.2) translate(-314 -322)', 'translate(0 -20) rotate(34 334 322) translate(334 322) scale(1.14 1.2) translate(-334 -322)'),
        eyes=path('#b07b4c', 'M228,336C244,306 290,306 304,342C284,360 248,358 228,336Z') + path('#3a2016', 'M344,344C358,318 394,316 408,336C392,356 360,360 344,344Z') + path('#f6e8c8', 'M242,345C256,342 278,342 294,346C280,353 254,353 242,345Z') + path('#7a6a3a', 'M252,343H270C268,351 254,351 252,343Z')
             + path(INK, 'M226,336C250,346 284,342 306,346C284,348 258,346 240,346ZM240,346C256,358 280,358 298,347C284,366 250,364 240,346ZM342,346C362,350 390,348 410,338C394,362 358,364 342,346Z')),
}


HAIR = {'mocking': ('', ''), 'angry': ('rotate(16 216 330) scale(1.04)', 'rotate(-16 424 330)'), 'caught': ('translate(-14 -34) rotate(14 216 300)', 'translate(14 -34) rotate(-14 424 300)'), 'weary': ('translate(14 40) rotate(-8 216 300)', 'translate(-14 40) rotate(8 424 300)')}
STROKES_BEARD = (path(INK, 'M78,770V668L152,596 222,604 240,700 160,770Z') + path('#5a1a18', 'M70,770V660L152,602 214,612 230,690 152,770Z') + path('#8c3a26', 'M70,706V660L152,602 180,606C130,640 96,684 88,744L70,756Z') + path(GOLD[3], 'M196,604L220,608 238,694 216,706Z', f'stroke="{INK}" stroke-width="5"')
                 + hand([(262, 694, 116, 62), (268, 676, 108, 84), (270, 654, 101, 98), (268, 631, 93, 100)], ('#e9c898', '#b07b4c', '#553020'))
                 + edged('M222,616C236,602 262,600 284,612C292,630 292,676 280,706C262,712 246,708 236,696Z', '#b07b4c', 8) + path('#e9c898', 'M222,616C236,602 262,600 284,612L286,624C262,622 244,634 231,664Z') + path('#553020', 'M280,706C262,712 246,708 236,696L234,684C250,696 268,694 285,684Z')
                 + line(INK, 3.5, 'M270,632L284,634M272,655L286,656M268,677L282,677', 'stroke-linecap="round"'))
GLARE = path('#f0d48a', 'M226,336A40,40 0 0 1 304,326L232,356Z', 'opacity=".9"') + path('#fff6dc', 'M232,318A38,38 0 0 1 292,308L230,334Z')


def old(mood):
    root, m = everyday('old'), OLD[mood]
    sides = list(named(root, 'hair-sides'))
    fill(root, 'hair-sides')
    named(root, 'hair-sides').extend([turned(sides[:2], HAIR[mood][0]), turned(sides[2:], HAIR[mood][1])])
    brows = list(named(root, 'brows'))
    fill(root, 'brows')
    named(root, 'brows').extend([turned(brows[:3], m['brows'][0]), turned(brows[3:], m['brows'][1])])
    fill(root, 'eyes', m['eyes'])
    beard = named(root, 'beard')
    *_, contour, light, half, dark = beard
    if mood in MOUSTACHE:
        for shape in (contour, light, half, dark): beard.remove(shape)
        beard.extend(parts(*(path(*tone) for tone in MOUSTACHE[mood])))
    if mood == 'caught': fill(root, 'eyeglass', FALLING_GLASS)
    if mood == 'weary': fill(root, 'eyeglass', HANGING_GLASS)
    if mood == 'angry':
        named(root, 'eyeglass').extend(parts(GLARE))
        beard[:4] = parts(BRISTLING)
    if mood == 'mocking': root.extend(parts(f'<g id="hand" clip-path="url(#canvas)">{STROKES_BEARD}</g>'))
    return root


# ------------------------------------------------------------------ the knight: visor and plume show his mood

def visor(eyes, left, right, floor):
    """Returns the visor. `left` and `right` are the heights of the gold band at the rim and in the middle, `floor` those of the lower edge of the slit."""
    (lo, li), (ro, ri), (fo, fi) = left, right, floor
    dome = ''.join(path(colour, f'M{x},268H{to}V{(li if x < 312 else ri)+8}H{x}Z') for colour, x, to in
                   ((STEEL[5], 182, 209), (STEEL[4], 208, 243), (STEEL[3], 242, 312), (STEEL[2], 312, 357), (STEEL[1], 356, 433), (STORM[3], 432, 441), (GOLD[3], 305, 319))) if lo > 290 else ''
    return (dome + path(INK, f'M180,{lo+20}L312,{li+20} 444,{ro+20}L438,{fo}L312,{fi} 186,{fo}Z')
            + path(STEEL[5], f'M190,{fo}L312,{fi}V{fi+6}L192,{fo+7}Z') + path(STEEL[2], f'M434,{fo}L312,{fi}V{fi+6}L432,{fo+7}Z')
            + eyes + path(GOLD[3], f'M178,{lo}L312,{li}V{li+26}L180,{lo+26}Z', f'stroke="{INK}" stroke-width="4"') + path(GOLD[1], f'M446,{ro}L312,{ri}V{ri+26}L444,{ro+26}Z', f'stroke="{INK}" stroke-width="4"')
            + path(GOLD[4], f'M180,{lo+3}L310,{li+3}V{li+8}L180,{lo+8}Z'))


L, D = '#e9dcae', '#8fb3ba'
KNIGHT = {
    'mocking': dict(visor=((240, 286), (280, 304), (344, 368)), eyes=path(L, 'M214,340C232,308 274,310 296,354C272,334 242,330 214,340Z') + path(D, 'M330,356C348,332 388,328 412,340C384,338 358,344 330,356Z'),
        plume=[('#22030a', 'M298,150C300,92 356,72 414,84C470,96 494,140 492,190C492,224 508,240 528,232C544,224 546,200 530,184C562,190 570,232 548,258C520,288 470,276 456,232C446,196 400,170 330,176Z'),
               ('#830d1b', 'M304,146C306,102 354,82 408,92C458,102 480,144 480,192C482,232 508,250 536,240C510,262 476,248 468,214C456,150 396,128 320,160Z'), ('#bd1826', 'M306,140C312,106 356,88 404,98C440,106 462,130 470,162C440,124 372,116 310,146Z')]),
    'angry': dict(visor=((236, 322), (236, 322), (340, 382)), eyes=path(L, 'M206,292L296,358C268,362 222,340 206,292Z') + path(D, 'M418,292L328,358C356,362 402,340 418,292Z'),
        plume=[('#22030a', 'M298,150C306,100 350,84 392,92C440,92 490,84 540,70C524,96 508,112 490,122C520,124 546,122 574,114C552,146 530,162 504,170C526,180 546,184 568,184C540,212 508,220 478,214C492,232 508,244 526,252C480,256 452,232 440,206C420,180 380,168 330,176Z'),
               ('#830d1b', 'M304,146C312,108 352,94 396,100C440,102 480,96 518,84C500,104 482,116 460,122C496,132 526,132 554,126C532,148 506,158 474,158C498,176 524,188 548,192C520,206 488,204 460,192C470,216 486,232 504,242C474,238 454,222 444,200C410,160 360,146 320,160Z'),
               ('#bd1826', 'M306,140C316,110 352,98 396,106C430,108 462,104 492,94C474,108 452,118 428,122C452,136 480,142 514,138C480,154 448,152 420,142C386,130 350,128 310,146Z')]),
    'caught': dict(visor=((248, 270), (248, 270), (358, 384)), eyes=path(L, 'M196,314L262,327C262,346 248,356 230,352C210,348 198,334 196,314Z') + path(D, 'M318,334L378,322C380,342 366,356 348,356C330,356 320,348 318,334Z'),
        over=[('#22030a', 'M330,116C300,84 240,92 208,136C180,174 172,226 186,262C190,286 180,304 160,316C204,320 236,292 232,254C230,214 262,176 322,164Z'), ('#830d1b', 'M324,122C296,96 246,104 218,144C192,180 186,224 198,260C202,282 196,298 184,308C210,302 224,280 222,250C222,206 256,166 316,152Z'), ('#bd1826', 'M318,126C292,108 252,114 228,148C208,176 198,206 200,240C214,196 250,158 312,144Z')]),
    'weary': dict(visor=((300, 286), (300, 286), (356, 350)), eyes=path(L, 'M218,330C240,326 270,322 290,320C284,344 240,350 218,330Z') + path(D, 'M404,330C384,326 352,322 334,320C340,344 382,350 404,330Z'),
        plume=[('#22030a', 'M300,150C312,96 384,88 434,128C486,176 506,262 504,350C504,420 492,480 462,524C438,480 430,436 438,386C448,300 424,196 330,176Z'), ('#830d1b', 'M306,146C320,106 382,100 426,138C474,184 494,270 492,350C492,406 482,456 464,496C448,460 446,420 452,380C462,260 412,166 320,160Z'), ('#bd1826', 'M308,142C324,110 378,108 416,142C446,172 464,216 470,262C438,200 384,146 312,148Z')]),
}


def knight(mood):
    root, m = everyday('knight'), KNIGHT[mood]
    helm = named(root, 'helm')
    at = list(helm).index(named(root, 'brow-band'))
    for shape in list(helm)[at:at+5]: helm.remove(shape)
    helm[at:at] = parts(f'<g id="visor">{visor(m["eyes"], *m["visor"])}</g>')
    named(root, 'painting').remove(named(root, 'eyes'))
    fill(root, 'plume', *(path(*tone) for tone in m.get('plume', [])))
    if 'over' in m: helm.extend(parts('<g id="plume-fallen">' + ''.join(path(*tone) for tone in m['over']) + '</g>'))
    return root


# ------------------------------------------------------------------ eyes that glow while a portrait speaks

WHITES = ('#f7ead0', '#c9a684', '#f6e8c8', '#b9936a', '#d9b48a', L, D)
LIGHT = {'lady': ('#ff3a20', '#ffe9b0', [(260, 354), (370, 354)], 56), 'old': ('#ffb040', '#fff6d0', [(266, 336), (376, 339)], 46), 'knight': ('#e8ffff', '', [(256, 336), (368, 336)], 56)}


def lit(name, mood, eyes):
    root = everyday(name)
    colour, heart, places, radius = LIGHT[name]
    shapes = parts(eyes)
    light = path(colour, ''.join(shape.get('d') for shape in shapes if shape.get('fill') in WHITES))
    pupils = ''.join(f'<circle cx="{c.get("cx")}" cy="{c.get("cy")}" r="6" fill="{heart}"/>' for c in shapes if heart and c.get('fill') == INK and c.get('cx'))
    if (name, mood) == ('old', 'mocking'): places = places[:1]
    dim = named(root, 'dim')
    fill(root, 'eyes-lit', '' if dim is None else xml.tostring(dim, encoding='unicode'), *(f'<circle cx="{x}" cy="{y}" r="{radius}" fill="url(#eyeglow)"/>' for x, y in places), light + pupils)
    only(root, 'eyes-lit')
    return root


def overlay(name, *more):
    """Returns a picture with only the glowing eyes of the neutral mood, or with other shapes in their place."""
    root = everyday(name)
    if more: fill(root, 'eyes-lit', *more)
    else: named(root, 'eyes-lit').attrib.pop('display')
    only(root, 'eyes-lit')
    return root


def only(element, name):
    """Removes everything but one group and its parents."""
    for child in list(element):
        if child.tag in (f'{{{SVG}}}title', f'{{{SVG}}}defs') or child.get('id') == name: continue
        if child.find(f'.//*[@id="{name}"]') is None: element.remove(child)
        else: only(child, name)


# ------------------------------------------------------------------ the hero: his lips move, so each mood has a second mouth

def gaze(left, right, size=(11.5, 10)):
    (lx, ly), (rx, ry) = left, right
    return (f'<circle cx="{lx}" cy="{ly}" r="{size[0]}" fill="#3d5560"/><circle cx="{rx}" cy="{ry}" r="{size[1]}" fill="#4f727a"/><circle cx="{lx+1}" cy="{ly}" r="5.5" fill="{INK}"/><circle cx="{rx+1}" cy="{ry}" r="5" fill="{INK}"/>'
            + path('#fff6dc', f'M{lx+2},{ly-8}h6v6h-6zM{rx+2},{ry-7}h5v5h-5z'))


LIP, LOW = '#5c2f26', '#b07b4c'
HELD_HEAD = (edged('M184,452L306,440 352,704H112C122,610 150,524 184,452Z', '#131c22') + path('#22333c', 'M240,447L306,440 352,704H240C256,610 254,524 240,447Z') + path('#3d5560', 'M284,442L306,440 352,704H326C324,610 310,524 284,442Z') + path('#4f727a', 'M184,452L198,450C168,524 140,610 126,704H112C122,610 150,524 184,452Z')
             + edged('M196,426L286,418 292,446 190,456Z', '#b3a488', 7)
             + hand([(216, 222, 54, 96), (234, 244, 57, 106), (250, 268, 61, 102), (260, 292, 66, 82)], ('#f0d5a9', '#c08a5e', '#5c2f26'))
             + edged('M204,426C204,390 190,350 194,300C196,262 200,234 212,214C222,206 232,212 236,222L272,284C280,300 282,322 276,344C268,372 276,396 280,419Z', '#c08a5e')
             + path('#5c2f26', 'M204,426C204,390 190,350 194,300C196,262 200,234 212,214C216,211 220,211 224,212C214,250 216,300 228,336C240,370 236,400 234,423Z') + path('#f0d5a9', 'M248,246L272,284C280,300 282,322 276,344C268,372 276,396 280,419L268,420C262,392 258,370 264,340C270,308 262,276 248,246Z')
             + line(INK, 4, 'M228,232L240,252M244,258L256,278', 'stroke-linecap="round"'))
AT_CHIN = (edged('M334,520L430,516 480,704H296Z', '#22333c') + path('#3d5560', 'M396,518L430,516 480,704H422Z') + path('#e0a050', 'M419,517L430,516 480,704H466Z') + edged('M332,496L432,492 436,520 330,524Z', '#f3e9d0', 7) + path('#b3a488', 'M332,496L372,494 374,522 330,524Z')
           + edged('M342,498C330,484 322,464 328,446C334,434 348,431 358,435C364,428 380,428 388,433C392,430 396,430 400,432L366,414C352,404 362,383 379,390L420,410C434,419 440,436 440,452C440,472 432,486 422,498Z', '#c08a5e')
           + path('#5c2f26', 'M342,498C330,484 322,464 328,446C334,434 348,431 356,435C350,456 356,480 366,498ZM360,436C366,430 372,429 376,430C370,452 374,476 386,494L376,496C362,476 356,456 360,436Z')
           + path('#f0d5a9', 'M367,402C369,394 377,393 383,396L417,413C430,421 435,436 435,452C436,470 428,486 419,498H402C414,478 418,456 406,432L370,412C366,409 366,405 367,402Z') + line(INK, 4.5, 'M358,436C353,456 357,476 368,492M387,434C382,454 386,474 397,490M396,431L410,439', 'stroke-linecap="round"'))

MAN = {
    'puzzled': dict(brows='M280,238C300,222 334,218 364,224L364,236C334,230 306,234 282,250ZM384,196C398,166 428,168 446,198L440,206C424,186 404,186 390,206Z',
        eyes=path('#e2dcc8', 'M298,252C312,238 338,238 354,252C340,262 312,262 298,252Z') + path('#fff6dc', 'M392,247C402,226 424,226 432,242C426,260 402,262 392,247Z') + gaze((332, 248), (414, 243))
             + path(INK, 'M288,252C306,232 342,232 362,252C342,244 314,244 300,254ZM386,248C396,218 426,216 440,238C426,228 406,228 394,250Z'),
        mouth=line(INK, 5, 'M350,352C362,342 380,346 392,340C400,336 406,334 412,326', 'stroke-linecap="round"') + path(LOW, 'M362,356C374,354 390,354 400,346C398,358 388,364 378,363C370,363 364,360 362,356Z'),
        open=path(INK, 'M354,346C364,336 384,334 404,328C412,340 404,358 388,362C370,366 356,360 354,346Z') + path('#7a2420', 'M364,354C374,347 390,346 400,348C394,358 370,362 364,354Z')),
    'afraid': dict(brows='M278,232C296,210 326,190 360,178L368,192C338,202 308,220 284,244ZM384,182C408,180 434,194 448,220L440,226C424,208 406,198 386,196Z',
        eyes=path('#e2dcc8', 'M296,251C304,230 344,226 357,249C346,266 310,268 296,251Z') + path('#fff6dc', 'M392,246C400,224 426,222 434,241C426,260 404,262 392,246Z') + gaze((332, 247), (417, 243), (9.5, 8.5))
             + path(INK, 'M284,254C300,216 348,212 366,250C344,232 314,234 298,253ZM385,250C394,214 428,212 442,238C426,225 406,227 393,248ZM300,257C314,268 340,268 354,254C342,274 312,276 300,257ZM394,252C406,263 424,261 433,246C426,269 402,271 394,252Z'),
        mouth=path(INK, 'M342,352C358,330 402,328 418,344C416,356 410,360 402,358C386,352 366,354 354,362C346,362 342,358 342,352Z') + path('#f3e9d0', 'M352,348C368,336 396,335 410,345L406,350C390,345 368,346 356,354Z'),
        open=path(INK, 'M346,340C360,326 402,326 416,338C418,366 402,384 382,384C360,384 344,364 346,340Z') + path('#f3e9d0', 'M356,340C372,333 396,333 408,339L404,346C390,342 372,342 360,347Z') + path('#7a2420', 'M362,370C374,360 392,360 402,368C394,380 370,380 362,370Z')),
    'angry': dict(brows='M270,198C306,190 346,204 376,234L364,246C336,222 304,212 274,216ZM386,234C402,206 428,192 452,190L450,204C426,208 408,224 394,246Z',
        eyes=path('#c08a5e', 'M386,260C394,216 432,210 442,236Z') + path('#e2dcc8', 'M294,244L360,258C344,274 308,270 294,244Z') + path('#fff6dc', 'M392,256L434,240C428,264 406,270 392,256Z') + gaze((334, 257), (416, 253), (9, 8))
             + path(INK, 'M284,236C312,234 344,242 368,262C340,254 314,250 298,250ZM386,262C400,246 422,236 442,232C430,246 410,254 386,262ZM298,256C312,276 342,280 360,264C346,286 308,284 298,256Z'),
        mouth=path(INK, 'M344,348C350,330 404,326 416,336C420,350 416,360 408,360C390,354 368,356 352,364C344,362 342,356 344,348Z') + path('#f3e9d0', 'M352,346C362,336 398,333 410,340L408,352C390,347 368,349 354,356Z') + line(INK, 3, 'M354,349C372,342 392,340 410,344'),
        open=path(INK, 'M344,340C358,328 404,324 418,332C422,360 408,380 384,382C360,382 342,364 344,340Z') + path('#f3e9d0', 'M354,340C370,332 398,330 411,335L407,345C390,340 372,342 358,349ZM362,370C374,364 392,363 402,366C394,376 372,378 362,370Z')),
    'wry': dict(brows='M278,224C294,194 328,184 360,194L362,206C330,200 302,210 280,236ZM386,216C402,204 424,204 442,214L440,222C424,214 404,216 388,226Z',
        eyes=path('#e2dcc8', 'M298,252C312,246 338,246 354,252C340,262 312,262 298,252Z') + path('#fff6dc', 'M394,248C404,242 422,242 430,245C424,256 404,258 394,248Z') + gaze((336, 250), (418, 247), (10, 9))
             + path('#5c2f26', 'M284,252C298,212 350,210 364,250C340,242 312,242 292,250Z') + path('#c08a5e', 'M388,248C396,212 432,212 440,238C422,238 404,240 390,247Z')
             + path(INK, 'M286,254C304,240 344,238 364,252C342,248 316,248 300,256ZM386,250C400,238 424,234 440,240C426,244 408,246 394,252Z'),
        mouth=path(INK, 'M342,342C366,346 396,340 424,314C422,338 402,354 382,354C364,354 350,350 342,342Z') + path('#f3e9d0', 'M376,348C394,344 408,336 418,325C412,338 398,348 384,349Z') + path(LOW, 'M362,360C374,364 390,362 400,355C396,366 388,369 379,369C371,369 365,365 362,360Z'),
        open=path(INK, 'M348,340C370,346 398,340 418,322C418,350 400,366 382,366C364,364 352,354 348,340Z') + path('#f3e9d0', 'M358,345C378,349 400,343 413,332C410,342 402,349 392,352C380,355 366,352 358,345Z')),
    'hurt': dict(brows='M274,214C306,208 342,214 366,236L372,222 378,240 364,252C338,234 306,226 278,230ZM388,246L392,230C406,214 428,206 446,206L444,218C424,222 408,234 398,252Z',
        eyes=path(LIP, 'M294,246C312,236 344,240 360,256C342,268 308,268 294,246Z') + path('#c08a5e', 'M386,256C394,214 432,210 442,236C432,260 406,268 386,256Z')
             + path(INK, 'M284,240C308,256 338,262 366,256C344,270 312,270 292,258L276,262 286,252ZM386,256C406,258 426,250 442,236C434,254 424,262 410,266C400,266 392,262 386,256Z'),
        mouth=path(INK, 'M342,342C354,328 404,324 418,334C424,350 418,364 408,364C390,358 368,360 352,368C342,364 338,354 342,342Z') + path('#f3e9d0', 'M350,344C364,335 398,331 411,338L409,355C390,350 368,352 354,359Z') + line(INK, 3, 'M352,351C372,343 392,341 411,346'),
        open=path(INK, 'M342,338C356,324 406,320 420,330C426,368 410,394 384,394C358,394 338,368 342,338Z') + path('#f3e9d0', 'M352,338C370,329 400,327 413,332L409,343C390,337 372,339 356,348Z') + path('#7a2420', 'M360,380C374,366 394,366 404,376C394,392 370,392 360,380Z')),
}
HANDS = {'hurt': HELD_HEAD, 'puzzled': AT_CHIN}


def man(mood, speaks=False):
    root, m = xml.parse(os.path.join(OUT, 'man-speaks.svg')).getroot(), MAN.get(mood)
    head = named(root, 'head')
    if m:
        fill(root, 'eyes', m['eyes'])
        fill(root, 'mouth', m['open' if speaks else 'mouth'])
        fill(root, 'brows', path(INK, m['brows']))
        brows = named(root, 'brows')
        head.remove(brows)
        head.append(brows)                              # in front of the hair, which would hide raised brows
        if mood in HANDS: root.extend(parts(f'<g id="hand">{HANDS[mood]}</g>'))
    elif speaks: fill(root, 'mouth', *(xml.tostring(shape, encoding='unicode') for shape in named(root, 'mouth-open')))
    head.remove(named(root, 'mouth-open'))
    return root


def blink():
    """Shut eyes, drawn over all moods except "hurt"."""
    root = xml.parse(os.path.join(OUT, 'man-speaks.svg')).getroot()
    fill(root, 'eyes', path('#5c2f26', 'M284,254C300,214 350,212 366,250C350,278 306,280 284,254Z') + path('#c08a5e', 'M386,249C394,212 430,212 442,238C434,268 402,274 386,249Z')
         + path(INK, 'M284,252C308,266 342,266 366,250C350,276 306,278 284,252ZM386,250C404,262 426,256 442,238C434,264 404,272 386,250Z'))
    only(root, 'eyes')
    return root


if __name__ == '__main__':
    for name, who, draw, eyes in (('lady', 'The lady', lady, LADY), ('old', 'The old man', old, OLD), ('knight', 'The knight', knight, KNIGHT)):
        write(overlay(name), f'portrait-{name}-eyes', f'{who}, neutral: the eyes, lit')
        for mood in MOODS:
            write(draw(mood), f'portrait-{name}-{mood}', f'{who}, {mood}')
            write(lit(name, mood, eyes[mood]['eyes']), f'portrait-{name}-{mood}-eyes', f'{who}, {mood}: the eyes, lit')
    write(overlay('old', THIRD_EYE), 'portrait-old-marks', "The old man's third eye")
    write(overlay('knight', BLOOD), 'portrait-knight-marks', "The knight's blood")
    for mood in ('', *MAN):
        if mood: write(man(mood), f'man-speaks-{mood}', f'The man, {mood}')
        write(man(mood, speaks=True), f'man-speaks-{mood}-open'.replace('--', '-'), f'The man, {mood or "neutral"}, speaking')
    write(blink(), 'man-speaks-blink', 'The man, blinking')
