"""The first letter he ever got is to be read by daylight: so he has put out a chair."""
from kit import box, disc, flat, inlay, paper, put, thread, together

WOOD, DARK, LIGHT = '#a8743f', '#7a4f30', '#cf9a5c'


def chair():
    """Towards the east window. It stands on the floor, far below one's eyes."""
    drawing = together(thread('M96 560V80M324 560V80', DARK, 24), 'sheet') + thread('M91 556V84M319 556V84', WOOD, 8)
    for y in (92, 158, 224):
        drawing += paper(f'84,{y}! 210,{y - 12} 336,{y}! 336,{y + 34}! 210,{y + 22} 84,{y + 34}!', WOOD, 'thin')
        drawing += inlay(f'84,{y}! 210,{y - 12} 336,{y}! 336,{y + 7}! 210,{y - 5} 84,{y + 7}!', LIGHT)
    drawing += together(thread('M56 400V600M364 400V600', DARK, 26), 'thin')
    drawing += thread('M50 404V596M358 404V596', WOOD, 8)
    cushion = paper('58,330! 362,330! 392,352 398,378 380,392! 40,392! 22,378 28,352', '#2f6d98', 'sheet')
    drawing += paper('40,372! 380,372! 400,410! 20,410!', WOOD, 'sheet') + paper(box(20, 408, 380, 26), DARK, 'thin')
    drawing += cushion + thread('M50 346H370', '#6aa9c4', 5) + disc(210, 360, 7, 'akari', 'thin')
    return put(flat(drawing), 10, 630)


def rain_on_chair():
    """After midnight it comes in there; it lies over the chair."""
    drawing = inlay('70,352 150,344 260,352 330,344 356,366 250,380 130,378', '#1d4a70')
    for x, y, long in ((60, 434, 30), (132, 434, 52), (214, 434, 24), (296, 434, 60), (368, 434, 34), (120, 260, 22),
                       (286, 258, 28)):
        drawing += thread(f'M{x} {y}V{y + long}', '#9cc4de', 5) + disc(x, y + long + 6, 7, '#9cc4de')
    return put(drawing, 10, 630)


def hat():
    """It was meant to be a boat."""
    drawing = paper('60,232! 250,20! 440,232!', 'shiro', 'sheet') + inlay('250,20! 440,232! 262,232!', 'kinari')
    drawing += thread('M250 24V230', 'crease', 4, .7) + thread('M96 214L250 190L404 214', 'crease', 3, .5)
    brim = paper('14,224! 250,196! 486,224! 470,300! 250,268! 30,300!', '#fffaf0', 'sheet')
    return put(drawing + brim + inlay('250,196! 486,224! 470,300! 250,268!', '#efe4cd'), 20, 10, 1, -4)
