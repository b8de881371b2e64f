"""The north pane of the lamp room, and the paper that somebody's complaint has brought it."""
from kit import box, disc, glow, inlay, inside, paper, polygon, thread, together
from places import lamp_room
from things import words
from things.scenery import cloud, glitter, near_sides, stars, wave_sheet

PANE = 157, 176             # left edge and width of the pane between two iron posts
SHEET = (f'{PANE[0] + 2},214! 246,210 {PANE[0] + 174},216! {PANE[0] + 172},330 {PANE[0] + 175},420! 296,468! 240,470 '
         f'{PANE[0] + 3},466! {PANE[0] + 5},340')


def room(outside, on_the_pane=''):
    drawing = lamp_room.night_sea() + lamp_room.light_beams() + outside + lamp_room.room() + on_the_pane
    return drawing + together(lamp_room.roof() + near_sides(shadow=None), 'deep')


def papered():
    """Seven years of light have made it yellow, and the glue has let go of one corner."""
    sheet = paper(SHEET, '#f6e3b4', 'sheet')
    fibres = ''
    for x, y, wide, bend in ((176, 250, 46, 9), (248, 274, 58, -8), (182, 322, 60, 7), (262, 352, 44, 10),
                             (190, 396, 48, -9), (236, 432, 40, 6), (220, 236, 30, -6), (284, 300, 34, 8)):
        fibres += thread(f'M{x} {y}Q{x + wide / 2} {y + bend} {x + wide} {y + 3}', '#dcbf85', 2.4, .8)
    bars = thread('M150 150L340 420M340 150L150 420M150 420L340 690M340 420L150 690', '#c99a58', 6, .28)
    corner = paper('332,420! 296,468! 288,440 292,414! 312,410', '#fff3d2', 'sheet')
    return room('', sheet + inside(bars, SHEET, 'washi-sheet') + fibres + corner)


def bare():
    """For the first time in seven years the light goes north as it is."""
    ray = inlay(polygon((640, 360), (-20, 250), (-20, 560), (640, 500)), 'hinote', .3)
    return room(ray + inlay(polygon((640, 400), (-20, 330), (-20, 480), (640, 460)), '#fff0c4', .4))


def with_a_note():
    """A leaf out of her notebook is on the pane now. The light takes its words along and writes them on a cloud."""
    drawing = inlay(box(0, 0, 1280, 1200), '#152a57') + wave_sheet(280, '#1a3466', 620, 50, 40, bottom=1200)
    drawing += wave_sheet(500, '#21407a', 640, 46, 220, bottom=1200)
    drawing += stars(17, 60, 300, 40, 1060, 640, free=(796, 330, 200))
    drawing += glow(796, 330, 250, '#ffe9b4') + disc(796, 330, 132, 'moon', 'thin')
    for row, fill in enumerate(('#24508a', '#1d4273', '#17355f')):
        drawing += wave_sheet(730 + row * 54, fill, 170, 18, row * 46, bottom=1300)
    drawing += glitter(500, 752, (150, 96), 36, 'hinote', .6)
    drawing += inlay(polygon((1200, 1150), (336, 500), (640, 180)), 'hinote', .2)
    drawing += inlay(polygon((1200, 1150), (400, 440), (590, 250)), 'hinote', .16)
    drawing += cloud(420, 580, .6, '#24457c')
    drawing += paper('330,476! 322,430 350,400 372,396! 352,340 390,290 440,294! 462,236 560,220 606,282! 660,284 684,340 '
                     '656,384! 690,396 706,440 690,476!', '#f6e9c6', 'sheet')
    drawing += words.line(396, 366, '灯台', 62) + words.he_with_a_long_tail(551, 366, 62) + words.line(616, 372, '、', 62)
    drawing += words.line(506, 446, '大根', 62, 'sumi', 700, 'middle')
    rail = thread(''.join(f'M{x} 900V1200' for x in range(40, 1280, 76)), '#16284f', 8)
    return drawing + together(rail + inlay(box(-20, 886, 1320, 16), '#8fa6bd'), 'thin') + near_sides()


# ---------------------------------------------------------------- the pane beside it, through which one sees the boats

def answered():
    """Somebody out there has a light, too. One sees more of the sea than from farther back."""
    sea = inlay(box(0, 0, 1280, 1200), '#162b58') + wave_sheet(420, '#1b3566', 620, 50, 40, bottom=1200)
    sea += wave_sheet(590, '#22447a', 640, 40, 200, bottom=1200) + stars(23, 70, 40, 60, 360, 660)
    for row, fill in enumerate(('#1f4577', '#1a3b6a', '#16325c', '#122a50')):
        sea += wave_sheet(716 + row * 62, fill, 170, 14, row * 46, bottom=1200)
    light = glow(245, 752, 100, 'akari', 1.6) + glitter(245, 778, (64, 40), 32)
    return room(sea + light + disc(245, 752, 6, 'hinote') + disc(245, 752, 3.6, '#fffdf2'))
