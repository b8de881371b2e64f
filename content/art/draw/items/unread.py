"""Letters in the tower: what burns there, what complains, and the four that stayed dry."""
from choice.plates import stamp
from items.writing import written
from kit import box, disc, inlay, inside, paper, put, thread
from things import words
from things.fire import flame

WIDTH, HEIGHT = 540, 336        # of an envelope


def to_you():
    """No wonder that it never arrived."""
    drawing = paper(box(0, 0, WIDTH, HEIGHT), 'shiro', 'sheet')
    drawing += inlay(f'M0 {HEIGHT}V266Q150 280 270 260T{WIDTH} 270V{HEIGHT}Z', '#dfe4dc')
    drawing += words.line(74, 216, 'あなたへ', 92, 'sumi', 500)
    return put(drawing + put(stamp('umi'), WIDTH - 70, 72, 1.2, 3), 22, 34, 1, 2)


def last_sign():
    """Whoever it was for has gone already. The way there is still to be read."""
    edge = ('30,64! 74,40 96,52! 150,26 186,40! 240,14 300,34! 338,20 372,44! 362,92 382,128! 360,176 374,214! 330,238 '
            '290,226! 240,252 196,232! 140,256 104,232! 62,242 40,212! 56,168 24,140! 44,100')
    blaze = '50,110 40,10 104,-54! 112,0 160,-50 196,-136! 230,-56 262,-16 300,-82! 346,4 356,110'
    flames = paper(blaze, '#d9762c', 'sheet')
    flames += inlay('84,110 84,30 118,-6! 134,34 176,4 200,-78! 222,-12 262,28 296,-24! 318,34 326,110', 'akari')
    flames += inlay('126,110 130,54 150,28! 170,60 200,-18! 226,50 262,68 280,32! 292,110', '#ffe9b4')
    drawing = flames + paper(edge, '#2b1720', 'sheet')
    drawing += put(inlay(edge, '#e08a34'), 12, 8, .94) + put(inlay(edge, '#f6c468'), 21, 14, .9)
    drawing += put(inlay(edge, 'shiro'), 32, 21, .845) + words.line(202, 188, 'へ', 150, 'sumi', 500, 'middle')
    sparks = (20, 0, 6), (384, 20, 5), (370, -60, 7), (70, -110, 5), (262, -130, 6), (4, -60, 4)
    return put(drawing + ''.join(disc(x, y, size, 'hinote') for x, y, size in sparks), 20, 170, 1, -3)


def opened_by_fire(*lines):
    """An answer in his square signs: the fire reads it first."""
    edge = ('0,34! 40,10 96,24! 150,0 220,16! 290,-4 350,14! 420,0 470,22! 512,12 530,40! 518,96 532,140! 514,190 524,232! '
            '470,254 420,240! 350,262 290,244! 220,264 150,246! 90,260 30,240! 12,190 20,140! 2,90')
    flames = ''.join(flame(x, 60, size, turn) for x, size, turn in ((84, .8, -8), (440, .86, 7), (180, 1, -3), (340, .94, 4),
                                                                    (262, 1.06, 0)))
    drawing = flames + paper(edge, '#2b1720', 'sheet')
    drawing += put(inlay(edge, '#e08a34'), 7, 4, .972) + put(inlay(edge, 'shiro'), 16, 9, .938)
    return put(drawing + words.lines(44, 110, lines, 44, 84, 'sumi', 600), 30, 230, 1, -2)


def wet_postcard():
    """A complaint at last that wants something. It has swum here."""
    shape = '0,6! 200,0 420,8! 426,290 416,566! 210,560 4,570! -6,280'
    drawing = paper(shape, 'shiro', 'sheet')
    damp = inlay('-10,380 80,350 170,400 260,360 350,404 440,372! 440,580! -10,580!', '#dbe3dc')
    damp += inlay('-10,470 90,446 190,490 300,452 440,486! 440,580! -10,580!', '#c6d6d6')
    damp += inlay('300,-10! 440,-10! 440,120 380,150 320,110 280,50', '#dbe3dc')
    drawing += inside(damp, shape, 'damp')
    for column, (text, ink) in enumerate((('灯台の人へ。', 'sumi'), ('急にまぶしくなりました', 'sumi'),
                                          ('ところで、うちの娘は', '#2c2a4c'), ('そちらに着きましたか', '#3d4068'))):
        drawing += words.column(362 - column * 96, 76, text, 40, ink, 600, 1.13)
    drops = (34, 500, 12), (206, 536, 9), (398, 470, 10), (300, 548, 13), (120, 430, 7), (404, 60, 9)
    drawing += ''.join(disc(x, y, size, '#9fc3cb', 'thin') + disc(x - size * .3, y - size * .3, size * .3, 'shiro')
                       for x, y, size in drops)
    places = (70, 580), (240, 586), (372, 576)
    falling = ''.join(inlay(f'M{x} {y}q-11 20 0 28q11 -8 0 -28Z', 'nami') for x, y in places)
    return put(drawing + falling, 52, 26, 1, -2)


# ---------------------------------------------------------------- four dry ones, and one line of each

def first_page():
    """Only its first line may be read: the next one costs five minutes more. The line is a drawing of its own."""
    shape = '0,4! 260,0 530,6! 534,150 528,300! 262,294 4,302! -4,150'
    sheet = paper(shape, 'shiro', 'sheet') + thread('-3,136 262,130 532,136', 'crease', 3, .6)
    sheet += ''.join(written(40 + row, 34, 186 + row * 44, length, 26, '#b9ab92', .55)
                     for row, length in enumerate((430, 380, 240)))
    return put(sheet, 30, 26, 1, -1.5)


def first_line(text, mark):
    return put(mark + words.line(32, 98, text, min(44, 470 / len(text)), 'sumi', 500), 30, 26, 1, -1.5)


def about_a_dog():
    """He has had a look at it himself."""
    paw = disc(0, 0, 24, '#c9a877', height=19)
    paw += ''.join(disc(x, y, 9, '#c9a877', height=11) for x, y in ((-27, -20), (-10, -33), (11, -33), (28, -20)))
    return first_line('拝啓。犬が、しゃべりました', put(paw, 458, 246, 1.1, 24) + put(paw, 396, 200, .8, 18))


def to_a_teacher():
    """On ruled paper, as in those days."""
    return first_line('先生。あのときの答え、三番でした', thread('M12 26H520M12 114H520M12 202H520M12 290H520', 'nami', 3, .6))


def to_a_mother():
    """One drop has fallen on it."""
    return first_line('お母さん、元気です。というのは、うそで', disc(440, 214, 38, '#d9dfd6') + disc(440, 214, 29, '#eef0e6'))


def about_an_umbrella():
    """It has been out in the rain without it."""
    places = (70, 26), (190, 14), (318, 30), (446, 16), (500, 160), (396, 190), (60, 210), (470, 250)
    return first_line('お借りした傘のことですが', thread(''.join(f'M{x} {y}l-7 30' for x, y in places), 'nami', 5, .7))


# ---------------------------------------------------------------- what is left of them

def flake():
    """White, light, and not cold. Whoever waits for snow takes it for snow."""
    shape = '0,30! 22,4 48,12 66,0! 92,16 86,40 104,58! 78,76 52,66 34,84! 26,62 4,58'
    drawing = paper(shape, '#e9e6e0', 'sheet') + inlay('48,12 66,0! 92,16 86,40 104,58! 78,76 66,50', '#c9c8cb')
    return put(drawing + thread('M12 34Q40 24 62 44T84 54M40 30L50 16', '#a9a9b2', 3), 18, 14, 1, -8)


# ---------------------------------------------------------------- before she came

def nine_signs():
    """What four men agree on after a whole night; it lies over the white sheet."""
    return put(words.line(44, 108, '夜の読み手、求む。', 46, 'sumi', 600), 36, 40, 1, -3)
