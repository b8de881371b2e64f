"""What she hangs on her door when she doesn't want to be asked, and what she runs with when somebody is too quiet."""
from kit import box, disc, inlay, paper, put, thread, together
from things import words


def closed_today():
    """The third day: somebody keeps count."""
    drawing = together(thread('M110 128L290 30L470 128', '#a8875a', 8), 'thin') + disc(290, 30, 15, 'kohaku', 'thin')
    drawing += paper('30,120! 550,120! 560,132 560,304 550,316! 30,316! 20,304 20,132', '#a8653f', 'sheet')
    drawing += paper(box(40, 138, 500, 160), 'shiro', 'thin') + inlay(box(40, 138, 500, 60), '#fffaf0')
    drawing += words.line(300, 250, '本日休館', 104, 'sumi', 700, 'middle')
    return put(drawing + thread('M66 268H96M81 268V290M81 279H94', 'beni', 5), 10, 4, 1, 1.5)


def bell():
    """A small one, 190 high, hanging from (0, 0)."""
    drawing = together(thread('M0 0C-30 -34 30 -34 0 0', 'beni', 8), 'thin')
    drawing += paper('0,4! 34,16 48,56 54,110 82,146! 82,162! -82,162! -82,146! -54,110 -48,56 -34,16', 'akari',
                     'sheet')
    drawing += inlay('0,4! 34,16 48,56 54,110 82,146! 82,162! 30,162! 26,90', '#c9822f')
    drawing += thread('M-66 136H66', '#8a5418', 5) + thread('-26,30 -36,66 -40,104', '#ffe9b4', 7)
    return drawing


def for_an_emergency():
    """A blanket, porridge, and a bell for when it is too quiet."""
    drawing = ''
    for y, fill, edge in ((386, '#4d6f9c', '#7fa0c4'), (326, '#5a7eac', '#8fb0d0')):
        drawing += paper(f'30,{y}! 570,{y}! 590,{y + 30} 570,{y + 62}! 30,{y + 62}! 14,{y + 30}', fill, 'sheet')
        drawing += thread(f'M34 {y + 14}H566M30 {y + 48}H570', edge, 6)
    bowl = paper('-150,0! 150,0! 128,84 70,124! -70,124! -128,84', '#b5603f', 'sheet')
    bowl += inlay('40,0! 150,0! 128,84 70,124! 20,124!', '#8f4630')
    bowl += disc(0, 0, 150, '#8f4630', 'thin', height=30) + disc(0, 2, 136, 'shiro', height=24)
    bowl += disc(-16, -4, 12, 'beni', 'thin', height=8)
    wisp = '0,0! -16,-30 10,-58 -8,-92 8,-120! 22,-88 44,-60 18,-26'
    steam = put(inlay(wisp, 'shiro', .6), -50, -30) + put(inlay(wisp, 'shiro', .45), 30, -36, .86, 8)
    return drawing + put(steam + bowl, 196, 206) + put(bell(), 452, 160)
