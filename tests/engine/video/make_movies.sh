#!/bin/sh
# The movies that the tests play. Needs ffmpeg.
cd "$(dirname "$0")" || exit 1
part() { echo "color=$1:s=32x16:r=20:d=0.25[$1]"; }
ffmpeg -v error -y -f lavfi -i sine=d=1:r=48000 -filter_complex "
  $(part red);$(part lime);$(part blue);$(part white);[red][lime][blue][white]concat=n=4,format=yuv420p,
  scale=out_color_matrix=bt709:out_range=tv[pictures]" -map '[pictures]' -map 0:a \
  -colorspace bt709 -c:v libvpx-vp9 -g 5 -b:v 20k -c:a libopus -b:a 24k colours.webm
ffmpeg -v error -y -f lavfi -i 'color=lime@0.5:s=32x16:r=4:d=0.5,format=yuva420p' \
  -c:v libvpx-vp9 -auto-alt-ref 0 half-green.webm
