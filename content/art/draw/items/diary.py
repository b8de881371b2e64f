"""A child's holiday diary, kept by somebody who writes with the wrong hand, and once with the right one."""
import math
import random

from kit import around, box, circle, inlay, paper, put, thread
from things import words

FIELD = box(30, 92, 500, 270)
BLUE, GREEN, CLAY, SUN = '#3f78b5', '#5f8a5f', '#b5603f', '#e2792f'


def lying(drawing):
    return put(drawing, 20, 14, 1, -1.5)


def page():
    """Room for a date, for a picture, and for what happened. The rest lies over it."""
    drawing = put(paper(box(0, 0, 560, 680), '#9cc4de', 'sheet'), 9, 9, 1, .8)
    drawing += paper(box(0, 0, 560, 680), '#f7efdb', None)
    drawing += thread('M30 78H290', 'nami', 3) + inlay(FIELD, '#fffaf0') + thread(FIELD, 'umi', 4)
    columns = ''.join(f'M{x} 384V652' for x in range(30, 531, 100))
    return lying(drawing + thread(columns + 'M30 384H530M30 652H530', '#a9c9cf', 3))


def entry(date, picture, text=''):
    sun = [around(470, 52, 17, step * 30) for step in range(13)]
    rays = ''.join('M%.0f %.0fL%.0f %.0f' % (*around(470, 52, 25, turn), *around(470, 52, 35, turn + 4))
                   for turn in range(0, 360, 45))
    return lying(words.line(34, 66, date, 40, 'umi', 700) + thread(sun, SUN, 5) + thread(rays, SUN, 5) + picture + text)


def left_handed(column, text, size, seed):
    """Signs that don't quite stand in line; column 0 is the one on the right."""
    chance, drawing = random.Random(seed), ''
    for number, sign in enumerate(text):
        shift = size * .5 if sign == '。' else 0
        mark = words.line(shift, size * .36 - shift, sign, size, 'sumi', 600, 'middle')
        drawing += put(mark, 480 - column * 100 + chance.uniform(-5, 5), 388 + size * .62 + number * size * 1.02, 1,
                       chance.uniform(-13, 13))
    return drawing


def crayon_pot(leaves):
    """What he thinks a child would draw."""
    drawing = thread('216,262 226,346 330,346 344,262 216,262', CLAY, 11)
    drawing += thread('204,240 356,240 352,262 208,262 204,240', CLAY, 11)
    drawing += thread('280,238 276,190 284,128', GREEN, 10)
    for x, y, turn in leaves:
        leaf = thread('0,0 22,-26 58,-24 74,0 56,24 22,24 0,0', GREEN, 9) + thread('8,0 56,0', GREEN, 5)
        drawing += put(leaf, x, y, .94, turn)
    return drawing


LEAVES = ((278, 224, -14), (278, 222, 194), (278, 184, -28), (280, 180, 206), (284, 144, -50), (282, 142, 230))


def six_leaves():
    """Both are well."""
    smile = thread(circle(442, 210, 34), SUN, 7) + thread('426,218 442,232 458,218', SUN, 6)
    smile += thread('M430 198v6M454 198v6', SUN, 7)
    smile += thread('M442 246V306L420 346M442 306L464 346M410 272H474', SUN, 7)
    text = left_handed(0, 'はっぱが', 52, 3) + left_handed(1, '六まい。', 52, 8) + left_handed(2, 'げんき', 52, 5)
    text += left_handed(3, 'です。', 52, 6) + left_handed(4, 'おれも', 52, 9)
    return entry('七月二十日', put(crayon_pot(LEAVES), 40, 64, .8) + smile, text)


def not_yet():
    """The same three times, and smaller each time."""
    buds = ''
    for x, y, turn in ((212, 152, -24), (284, 120, 0), (352, 152, 24)):
        bud = thread('0,6 17,-18 14,-44 0,-64 -14,-44 -17,-18 0,6', BLUE, 8)
        bud += thread('M-19 -26L19 -22M-19 -18L19 -30M17 -26L34 -38M17 -26L36 -18', 'beni', 5)
        buds += put(bud, x, y, 1, turn)
    text = left_handed(0, 'さきません', 50, 2) + left_handed(1, 'でした', 50, 4) + left_handed(2, 'さきませんでした', 32, 6)
    text += left_handed(3, 'さきませんでした', 23, 8) + left_handed(4, 'ざんねんです', 17, 7)
    return entry('二十三日から', put(crayon_pot(LEAVES[:4]) + buds, 62, 82, .76), text)


def promised_flower():
    """By another hand, eleven days early."""
    rim = [around(280, 216, 104 + 10 * math.cos(math.radians(turn * 5)), turn) for turn in range(0, 372, 12)]
    drawing = thread('280,322 284,350 280,372', GREEN, 11)
    for turn in range(0, 360, 9):
        drawing += thread([around(280, 216, 44, turn), around(280, 216, 94, turn + 7)], '#5a93d0', 7, .85)
    star = [around(280, 216, 50 if step % 2 else 20, step * 36) for step in range(11)]
    return drawing + thread(rim, '#2f6fbd', 10) + thread(star, 'akari', 7)


def already_there():
    return entry('三十一日', promised_flower())


def true():
    """In his own hand; it lies over the child's flower."""
    return lying(''.join(words.column(480 - number * 100, 430, row, 42, 'sumi', 600, 1.08)
                         for number, row in enumerate(('咲きました', '先生、', 'これは', '本当です'))))
