"""What lies about in the clock mender's shop, and what one brings there."""
from choice.plates import stamp
from items.sheets import ruler
from items.writing import written
from kit import around, box, circle, disc, inlay, inside, paper, polygon, put, thread, together
from things import words
from things.clockwork import clock_hand, gear

# ---------------------------------------------------------------- below the bench: nine times three drawers

WOODS = '#7a4d2e', '#85562f', '#704629'


def drawers():
    """A letter is in one of them."""
    drawing = paper(box(0, 0, 480, 236), '#4a2d22', 'deep')
    for row in range(3):
        for column in range(9):
            x, y = 9 + column * 52, 30 + row * 67
            drawing += paper(box(x, y, 47, 60), WOODS[(row + column * 2) % 3], 'thin')
            drawing += inlay(box(x + 12, y + 10, 23, 12), 'kinari') + disc(x + 23.5, y + 41, 5, 'akari', 'thin')
    return put(drawing + paper(box(-4, 0, 488, 20), '#a87540', 'sheet'), 10, 40)


def pulled_out():
    """The one in the middle, nearest to us. It lies over the others."""
    letter = paper(polygon((6, -34), (42, -38), (46, 30), (2, 32)), 'shiro', 'thin')
    letter += written(7, 11, -18, 25, 7) + written(8, 10, -4, 27, 7) + written(9, 10, 10, 25, 7)
    drawing = inlay(polygon((0, 0), (47, 0), (56, 34), (-9, 34)), '#2b1b28') + letter
    drawing += paper(box(-12, 22, 71, 72), '#95632f', 'deep')
    return put(drawing + inlay(box(6, 34, 35, 16), 'kinari') + disc(23.5, 72, 7.5, 'akari', 'thin'), 227, 70)


# ---------------------------------------------------------------- a small wheel

def in_a_saucer():
    """It runs, and drives nothing."""
    drawing = disc(150, 116, 138, '#eadcc0', 'sheet', height=50) + disc(150, 112, 104, '#d9c8a4', height=34)
    wheel = gear(0, 0, 84, 16, 'akari', 'sheet', turn=6) + disc(0, 0, 26, '#e0a23c', 'thin') + disc(0, 0, 9, '#5b3324')
    drawing += f'<g transform="translate(150 92) scale(1 .46)">{wheel}</g>\n'
    for reach in (104, 124):
        arc = [(150 + (x - 150) * 1, 92 + (y - 92) * .46) for x, y in
               (around(150, 92, reach, degrees) for degrees in range(22, 78, 8))]
        drawing += thread(arc, '#fff3cc', 6)
    return drawing


def window_in_the_clock(is_back):
    """Where a wheel is missing in his master's clock, and where it has been all the time. Its hand goes past."""
    x, y = 64, 64
    drawing = disc(x, y, 58, 'kohaku', 'thin') + disc(x, y, 52, '#5b3b2c')
    if is_back:
        drawing += gear(x, y, 47, 11, 'akari') + disc(x, y, 11, '#5b3b2c')
    return drawing + clock_hand(x, y + 131, 241, 21, 0, '#8a5a35')


# ---------------------------------------------------------------- what is too much, and what is missing

def jar_of_change():
    """What was left over after each repair."""
    glass = '24,58! 206,58! 216,92 216,272 204,290! 26,290! 14,272 14,92'
    drawing = paper(glass, '#b9cfcd', 'sheet') + inlay(box(14, 96, 202, 194), '#8a5a35')
    wheels = ''
    for number in range(17):
        x, y = 42 + number % 4 * 50 + number // 4 % 2 * 18, 272 - number // 4 * 44 + number * 13 % 16
        metal = ('akari', 'kohaku', 'hinote')[number % 3]
        wheels += gear(x, y, 31 + number * 5 % 8, 9 + number % 3, metal, None, 3, number * 11)
    drawing = inside(drawing + wheels, glass, 'glass') + inlay('30,76! 42,76! 40,262! 28,262!', '#ffffff', .5)
    drawing += paper(box(16, 32, 198, 30), '#8a5a35', 'sheet')
    tag = paper('-66,0! 66,0! 66,58! -66,58!', 'shiro', 'thin') + words.line(0, 42, 'おつり', 35, 'sumi', 700, 'middle')
    return drawing + put(tag, 115, 150, 1, -4)


def alarm_clock():
    """Her own, from behind. One can look into it, which one shouldn't."""
    drawing = thread('M70 300L44 344M210 300L236 344', '#8a5418', 16)
    drawing += together(thread('M140 48V22M92 54L188 54', '#8a5418', 9), 'thin')
    for side in (-1, 1):
        drawing += put(paper('-44,0! -38,-34 0,-50 38,-34 44,0!', 'akari', 'sheet'), 140 + side * 70, 82, 1, side * 32)
    drawing += disc(140, 204, 128, '#2f5d7d', 'sheet') + disc(140, 204, 112, '#3f7396', 'thin')
    for x, y in ((84, 142), (196, 142), (84, 266), (196, 266)):
        drawing += disc(x, y, 10, 'kasumi', 'thin') + thread(f'M{x - 6} {y + 5}L{x + 6} {y - 5}', '#5f7f95', 3.4)
    drawing += disc(140, 204, 42, '#241a2c') + disc(140, 204, 8, 'kohaku')
    return put(drawing + paper('108,284! 172,284! 164,302! 116,302!', 'akari', 'thin'), 0, 0, .86)


def wheel_in_the_alarm_clock():
    """It lies over the hole."""
    return put(gear(140, 204, 39, 12, 'akari', 'thin') + disc(140, 204, 9, '#8a5418'), 0, 0, .86)


# ---------------------------------------------------------------- what she takes along

def thirty_keys():
    """One of them fits."""
    shafts = {}
    for number in range(30):
        metal, long = ('akari', 'kasumi', 'kohaku')[number % 3], 118 + number * 17 % 26
        way = 'M%.0f %.0fL%.0f %.0f' % (*around(160, 160, 58, number * 12), *around(160, 160, long, number * 12))
        for back in (4, 16):
            way += 'M%.0f %.0fL%.0f %.0f' % (*around(160, 160, long - back, number * 12),
                                             *around(160, 160, long - back, number * 12 + 6))
        shafts[metal] = shafts.get(metal, '') + way
    drawing = ''.join(thread(way, metal, 6) for metal, way in shafts.items())
    return drawing + together(thread(circle(160, 160, 58), '#8a5418', 13), 'thin')


def lone_ruler():
    """It has left its place above line forty-one."""
    return put(ruler(500), 20, 150, 1, -13)


def postcard():
    """From her mother. For once somebody can be found."""
    drawing = paper('0,4! 210,0 420,6! 424,270! 210,264 -2,272!', 'shiro', 'sheet')
    drawing += put(stamp('umi'), 366, 62, .92, 4) + thread(circle(300, 66, 34), 'beni', 3.4, .8)
    drawing += thread('M272 60H328M272 72H328', 'beni', 3.4, .8)
    drawing += written(12, 26, 74, 190, 26)
    drawing += words.line(26, 158, '柱時計がとまりました。', 34, 'sumi', 600)
    return put(drawing + words.line(26, 220, 'ねじはあなたの係です。', 34, 'sumi', 600), 16, 24, .88, -2)


# ---------------------------------------------------------------- what he writes without a voice

def notes(rows):
    """Sheets that lie over each other, each with one thing more."""
    drawing = ''
    if not rows:
        drawing = paper('0,4! 190,0 380,8! 376,290! 180,284 4,292!', 'shiro', 'sheet')
        drawing += words.line(32, 66, '声が高い', 38, 'sumi', 600)
    elif rows == 1:
        drawing += words.lines(32, 130, ('鳩は、もっと', '人生につかれている'), 33, 46, 'sumi', 600)
    else:
        drawing += words.line(32, 244, '時計の中に、ひとりだよ', 29, 'sumi', 600)
    return put(drawing, 20, 20, 1, -2)


def closed_on_no_day():
    """For the door. The day is missing."""
    drawing = together(thread('M-104 8L0 -50L104 8', '#caa25a', 5), 'thin')
    drawing += paper('-160,0! 160,0! 160,118! -160,118!', '#f3dcb0', 'sheet')
    drawing += inlay(box(-160, 104, 320, 14), '#d9b67c')
    drawing += words.line(0, 40, '　月　　日', 28, 'sumi', 700, 'middle')
    return put(drawing + words.line(0, 96, '休業', 52, 'sumi', 700, 'middle'), 176, 66, 1, -3)
