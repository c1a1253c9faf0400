/*
 * Paints outdoor scenes onto a given canvas, one function per scene. Each starts with the
 * background and works towards the viewer, because later shapes cover earlier ones. Sizes and
 * colors vary through the random methods of the canvas, so inserting or reordering such a call
 * changes whatever follows it in the same image. Positions are absolute within the 1200 by 800
 * area, and related shapes share one random offset so that they move together.
 */
import { type Canvas, HEIGHT, WIDTH } from './canvas.ts';
import type { Palette } from './palettes.ts';
import {
  drawBuilding,
  drawCrowd,
  drawLeafTree,
  drawPerson,
  drawRidge,
  drawSky,
  drawWater,
} from './parts.ts';

/**
 * Layers a far row of buildings, one landmark and a middle row, then closes the foreground with
 * either water or a near row.
 */
export function drawSkyline(canvas: Canvas, palette: Palette) {
  const river = canvas.chance(0.5);
  // The ground line on which all buildings stand. With a river it leaves 190 units of water below,
  // otherwise it is the bottom edge.
  const foot = river ? 610 : HEIGHT;
  const shine = drawSky(canvas, palette, foot);
  // Fills the width with buildings, starting at or left of the edge. A negative gap makes
  // neighbors overlap. The step is at least 56 - 6 = 50, so the loop ends.
  const row = (fill: string, least: number, most: number, lights?: string) => {
    for (let x = canvas.between(-60, 0); x < WIDTH; ) {
      const width = canvas.between(56, 120);
      drawBuilding(canvas, x, foot, width, canvas.between(least, most), fill, lights);
      x += width + canvas.between(-6, 18);
    }
  };
  // Makes up for the different ground lines: 50 with a river and 240 without. The far roofs then
  // lie between y 220 and 370 in both cases, for example 610 - 390 and 800 - 580.
  const base = foot - 560;
  row(palette.far, 190 + base, 340 + base);
  const x = canvas.between(320, 880);
  // Chosen from the top down, so that the tip lies between y 70 and 130, above the far row,
  // wherever the ground is.
  const tall = foot - canvas.between(70, 130);
  const tower = canvas.pick('needle', 'twist', 'pair');
  if (tower === 'needle') {
    canvas.path(`M${x - 9} ${foot}L${x - 3} ${foot - tall}h6L${x + 9} ${foot}z`, palette.near);
    canvas.circle(x, foot - tall * 0.7, 34, palette.warm);
    canvas.circle(x, foot - tall * 0.5, 22, palette.warm);
  } else if (tower === 'twist') {
    // The outline of the tower with a movable left edge. At -66 it gives the whole body, at 12
    // only a strip along the right side, which serves as a highlight.
    const glass = (from: number) =>
      `M${x - 14} ${foot - tall}C${x + 44} ${foot - tall * 0.8} ${x + 34} ${foot - tall * 0.45} ${
        x + 66
      } ${foot}H${x + from}C${x + from / 2} ${foot - tall * 0.5} ${x + from} ${foot - tall * 0.75} ${
        x - 14
      } ${foot - tall}Z`;
    canvas.path(glass(-66), canvas.fade(palette.cool, palette.middle));
    canvas.path(glass(12), '#ffffff', { opacity: 0.2 });
  } else {
    // The two towers end at x - 12 and start at x + 12. The bridge below is 28 wide, so it reaches
    // 2 units into both.
    for (const side of [-64, 12])
      drawBuilding(
        canvas,
        x + side,
        foot,
        52,
        tall * 0.9,
        canvas.fade(palette.cool, palette.middle),
        palette.light,
      );
    canvas.rect(x - 14, foot - tall * 0.7, 28, 16, palette.near);
  }
  // Painted after the landmark to hide its foot. By day the suffix makes the lights about half
  // transparent, which works only while the palette holds "#rrggbb" colors.
  row(
    palette.middle,
    70 + base * 0.6,
    210 + base * 0.6,
    palette.night ? palette.light : `${palette.light}88`,
  );
  if (river) {
    drawWater(canvas, foot, palette, shine);
    // The boat is 170 wide, so it ends at 1070 at most and is never cut off.
    const boat = canvas.between(200, 900);
    canvas.path(`M${boat} ${foot + 96}h170l-24 30h-122z`, palette.near);
    canvas.rect(boat + 38, foot + 72, 84, 24, palette.wall, 4);
    canvas.rect(boat + 46, foot + 80, 68, 8, palette.warm, 3);
  } else {
    row(palette.near, 30, 130, palette.light);
  }
}

export function drawStadium(canvas: Canvas, palette: Palette) {
  canvas.rect(0, 0, WIDTH, HEIGHT, canvas.fade(palette.sky[0], palette.sky[1]));
  for (const x of [170, 1030]) {
    // Both ends have the same color and differ only in alpha, so the light fades out without
    // changing its hue.
    canvas.circle(x, 96, 190, canvas.glow(`${palette.light}cc`, `${palette.light}00`));
    canvas.rect(x - 5, 90, 10, 320, palette.near);
    // Two rows of four lamps. Lamp 5 is in column 1 of row 1, at x - 14 and y 98.
    for (let lamp = 0; lamp < 8; lamp++)
      canvas.circle(x - 42 + (lamp % 4) * 28, 70 + Math.floor(lamp / 4) * 28, 10, '#ffffff');
  }
  canvas.path(`M0 250Q600 120 1200 250V540H0Z`, palette.middle);
  canvas.path(`M0 214Q600 78 1200 214V256Q600 122 0 256Z`, palette.near);
  for (let row = 0; row < 7; row++) {
    // Collects the seats of a row in one path per color, which takes three elements instead of 48
    // or so.
    let seats = ['', '', ''];
    // Odd rows start 12 units further right, about half the seat distance of 25, so the seats are
    // staggered.
    for (let x = 8 + (row % 2) * 12; x < WIDTH; x += 25) {
      // A parabola that is 0 in the middle and 112 at the edges, so the rows curve like the stand
      // behind them.
      const bend = ((x - 600) / 600) ** 2 * 112;
      const at = Math.floor(canvas.between(0, 3));
      seats = seats.map((held, color) =>
        color === at ? `${held}M${x} ${186 + bend + row * 36}h15v17h-15z` : held,
      );
    }
    canvas.path(seats[0] ?? '', palette.warm);
    canvas.path(seats[1] ?? '', palette.wall);
    canvas.path(seats[2] ?? '', palette.cool);
  }
  // Picks the two colors as a pair, so that the stripes match the ground.
  const [grass, stripe] = canvas.pick(
    ['#3f9b52', '#4bab5e'],
    ['#2f8a63', '#3b9a70'],
    ['#c8603a', '#d06d45'],
  );
  // Has to follow the seats, as it cuts off those that hang too low: the last row starts at 186 +
  // 112 + 216 = 514 at the edge.
  canvas.rect(0, 470, WIDTH, 330, grass);
  for (let at = 0; at < 4; at++) {
    // Pulls the upper end of a stripe towards the middle for perspective. An x of -60 at the
    // bottom becomes 600 - 660 * 0.62 = 191 at the top.
    const top = (x: number) => 600 + (x - 600) * 0.62;
    const x = at * 300 - 60;
    canvas.shape(
      [
        [top(x), 470],
        [top(x + 150), 470],
        [x + 150, 800],
        [x, 800],
      ],
      stripe,
    );
  }
  // Covers the seam between the seats and the ground at y 470.
  canvas.rect(0, 466, WIDTH, 18, palette.wall);
  canvas.ellipse(600, 640, 250, 76, 'none', { stroke: '#ffffff', width: 6 });
  canvas.line(
    [
      [0, 640],
      [1200, 640],
    ],
    '#ffffff',
    5,
  );
  for (const [x, y, color] of [
    [430, 700, palette.warm],
    [760, 640, palette.cool],
    [640, 590, palette.warm],
    [960, 716, palette.cool],
  ] as const) {
    // The shadow and the person use the same shifted point, so they stay together.
    const foot = y + canvas.between(-14, 24);
    const place = x + canvas.between(-70, 70);
    canvas.ellipse(place, foot, 34, 7, '#000000', { opacity: 0.2 });
    drawPerson(canvas, place, foot, 120, color);
  }
  const ball = canvas.between(480, 720);
  canvas.circle(ball, 726, 17, '#ffffff');
  canvas.circle(ball, 726, 6, palette.near);
}

export function drawFestival(canvas: Canvas, palette: Palette) {
  const evening = canvas.pick<Palette['sky']>(
    ['#1b1740', '#54306b', '#c2566b'],
    ['#0f1b3f', '#1f4068', '#5b7fa6'],
    ['#21103a', '#3d2c6e', '#7a5fb0'],
    ['#0d2b33', '#1e5257', '#d08a5b'],
  );
  // A copy with its own evening colors, so the scene is dark for every palette and the caller's
  // object stays unchanged.
  const dark: Palette = { ...palette, sky: evening, near: '#1a1433', night: true };
  drawSky(canvas, dark, 560);
  for (let burst = 0; burst < 4; burst++) {
    // The bursts are 290 apart and move by up to 60, so their centers stay at least 170 apart.
    const [x, y, size] = [
      150 + burst * 290 + canvas.between(-60, 60),
      canvas.between(110, 290),
      canvas.between(70, 130),
    ];
    // Must be a six-digit color, because the glow appends alpha digits to it.
    const color = canvas.pick(palette.warm, '#ffd166', '#ff8fa3', palette.cool);
    let rays = '';
    // Sixteen rays, 22.5 degrees apart, alternately short and long. For a size of 100, ray 4
    // points straight down and runs from 25 to 72.
    for (let ray = 0; ray < 16; ray++) {
      const turn = (ray / 16) * Math.PI * 2;
      const reach = size * (ray % 2 ? 1 : 0.72);
      rays += `M${x + Math.cos(turn) * size * 0.25} ${y + Math.sin(turn) * size * 0.25}L${x + Math.cos(turn) * reach} ${y + Math.sin(turn) * reach}`;
    }
    canvas.circle(x, y, size * 1.3, canvas.glow(`${color}55`, `${color}00`));
    canvas.path(rays, 'none', { stroke: color, width: 5 });
  }
  const roof = canvas.between(380, 820);
  // Goes from the bottom up. Each upper story reaches below the top of the one beneath, such as
  // 470 + 110 = 580 past 560, so no sky shows between them.
  for (const [width, y] of [
    [360, 560],
    [260, 470],
    [160, 390],
  ] as const) {
    canvas.rect(roof - width * 0.36, y, width * 0.72, 110, '#7d2a35');
    // The horizontal steps add up to 0.32 + 0.6 + 0.32 = 1.24 widths, twice the 0.62 at the start,
    // which keeps the roof symmetric.
    canvas.path(
      `M${roof - width * 0.62} ${y + 12}q${width * 0.2} -8 ${width * 0.32} -58h${width * 0.6}q${width * 0.12} 50 ${width * 0.32} 58z`,
      dark.near,
    );
    for (let at = -1; at <= 1; at++)
      canvas.rect(roof + at * width * 0.2 - 13, y + 30, 26, 46, '#ffc857', 4);
  }
  canvas.path('M0 60Q300 210 600 90T1200 70', 'none', { stroke: dark.near, width: 4 });
  for (let at = 0; at < 9; at++) {
    const x = 70 + at * 132;
    // One sine wave follows the cord above, sagging on the left and rising on the right: lantern 2
    // gets y 170, lantern 6 gets 78.
    const y = 100 + Math.sin((at / 8) * Math.PI * 2) * 46 + 24;
    canvas.circle(x, y + 26, 62, canvas.glow('#ff7b5466', '#ff7b5400'));
    canvas.ellipse(x, y + 26, 31, 26, canvas.pick('#e63946', '#f25c54', '#f7a072'));
    canvas.rect(x - 13, y - 2, 26, 7, '#ffd166', 2);
    canvas.rect(x - 2, y + 52, 4, 24, '#ffd166');
  }
  // Comes last because the crowd stands in front of everything else.
  drawCrowd(canvas, 760, 170, dark.near, '#2b2350', '#3a2a5c');
}

export function drawRailway(canvas: Canvas, palette: Palette) {
  drawSky(canvas, palette, 480);
  drawRidge(canvas, 400, 60, palette.far);
  drawRidge(canvas, 500, 44, palette.middle);
  // The track runs either over a viaduct or through a landscape with trees.
  if (canvas.chance(0.5)) {
    // Each piece reaches from x - 30 to x + 130, so neighbors share a pier of 30 units and leave
    // an opening of 100.
    for (let x = 40; x < WIDTH; x += 130)
      canvas.path(`M${x} 800V600q50 -56 100 0V800h30V560h-160V800z`, palette.wall);
    canvas.rect(0, 556, WIDTH, 30, palette.wall);
  } else {
    drawRidge(canvas, 610, 16, palette.night ? palette.middle : palette.cool, 2);
    for (let x = canvas.between(0, 90); x < WIDTH; x += canvas.between(90, 190))
      drawLeafTree(canvas, x, 600, canvas.between(60, 110), palette.near);
    canvas.rect(0, 574, WIDTH, 16, palette.near);
    drawRidge(canvas, 700, 22, palette.near, 2);
  }
  // The whole train is measured from its nose, so moving this one value keeps body, stripe and
  // windows aligned.
  const nose = canvas.between(820, 1080);
  const color = canvas.pick(palette.warm, palette.cool);
  // Starts left of the image, so the train seems to continue beyond the edge.
  canvas.path(
    `M-20 450H${nose - 170}C${nose - 70} 450 ${nose} 520 ${nose + 20} 556H-20Z`,
    '#ffffff',
  );
  // Ends at nose + 20 and y 556, exactly in the lower front corner of the body.
  canvas.path(`M-20 520H${nose - 30}q30 20 50 36H-20Z`, color);
  canvas.path(`M${nose - 150} 466h24q60 14 92 46h-116z`, palette.near);
  let windows = '';
  // Runs backwards from the nose and past the left edge, where the last window may be partly cut
  // off.
  for (let x = nose - 230; x > -60; x -= 62) windows += `M${x} 474h42v30h-42z`;
  canvas.path(windows, palette.near);
  for (let x = nose - 400; x > 0; x -= 330) canvas.rect(x, 450, 4, 106, palette.far);
  canvas.rect(0, 386, WIDTH, 3, palette.near);
  // Masts with an arm at the top, painted after the train because they stand in front of it.
  for (let x = 120; x < WIDTH; x += 340) canvas.path(`M${x} 560V370h70v8h-60v182z`, palette.near);
}

export function drawSchool(canvas: Canvas, palette: Palette) {
  drawSky(canvas, palette, 480);
  drawRidge(canvas, 500, 30, palette.far);
  const color = canvas.pick(palette.warm, palette.cool, '#b5654a');
  // Shifts the building, path and flag together. The sky, the ground and the trees don't use it.
  const x = canvas.between(-50, 50);
  canvas.rect(150 + x, 330, 900, 300, palette.wall);
  canvas.rect(150 + x, 312, 900, 24, color, 4);
  canvas.rect(490 + x, 220, 220, 410, color);
  canvas.path(`M470 ${226}h0M${466 + x} 226l134 -84l134 84z`, palette.near);
  canvas.circle(600 + x, 290, 38, '#ffffff');
  // Both hands are one line that bends in the center of the clock.
  canvas.line(
    [
      [600 + x, 268],
      [600 + x, 290],
      [616 + x, 300],
    ],
    palette.near,
    5,
  );
  // Two groups of four by two windows. The left one ends at 180 + 3 * 72 + 50 = 446 and the right
  // one starts at 740, which leaves the tower from 490 to 710 free.
  for (const side of [180, 740]) {
    for (let at = 0; at < 8; at++)
      canvas.rect(
        side + x + (at % 4) * 72,
        368 + Math.floor(at / 4) * 112,
        50,
        72,
        canvas.fade(palette.sky[0], palette.sky[2]),
        4,
      );
  }
  canvas.path(`M${550 + x} 630V510q50 -50 100 0V630z`, palette.near);
  canvas.rect(0, 628, WIDTH, 172, canvas.fade(palette.cool, palette.middle));
  // Widens by 150 on both sides towards the viewer, so it stays centered below the door.
  canvas.path(`M${548 + x} 630h104l150 170H${398 + x}z`, palette.wall, { opacity: 0.85 });
  canvas.rect(250 + x, 150, 7, 480, '#ffffff');
  // Starts at 257, the right side of the pole, which is 7 wide.
  canvas.path(`M${257 + x} 154q40 -14 60 4t62 0v64q-40 18 -62 0t-60 0z`, palette.warm);
  for (const tree of [60, 1130])
    drawLeafTree(
      canvas,
      tree + canvas.between(-20, 20),
      690,
      canvas.between(250, 340),
      canvas.pick('#5fa36a', '#7fb069', '#e0a458'),
    );
  for (let child = 0; child < 6; child++)
    drawPerson(
      canvas,
      canvas.between(240, 960),
      canvas.between(700, 780),
      canvas.between(84, 110),
      canvas.pick(palette.near, palette.warm, '#ffffff', palette.middle),
    );
}

export function drawHospital(canvas: Canvas, palette: Palette) {
  drawSky(canvas, palette, 520);
  for (let x = -30; x < WIDTH; x += 150)
    drawBuilding(canvas, x, 640, 130, canvas.between(150, 330), palette.far);
  // With the wing, the building is 820 wide. It therefore ends at 1120 at most and stays within
  // the image.
  const x = canvas.between(200, 300);
  canvas.rect(x, 230, 560, 410, '#ffffff', 8);
  canvas.rect(x + 560, 350, 260, 290, palette.wall, 8);
  for (let at = 0; at < 24; at++) {
    const column = at % 6;
    // Leaves out the two middle columns in all four rows, where the round sign and the entrance
    // go.
    if (column === 2 || column === 3) continue;
    canvas.rect(
      x + 34 + column * 86,
      268 + Math.floor(at / 6) * 84,
      60,
      48,
      canvas.fade(palette.sky[0], palette.sky[1]),
      4,
    );
  }
  for (let at = 0; at < 6; at++)
    canvas.rect(
      x + 592 + (at % 3) * 74,
      386 + Math.floor(at / 3) * 84,
      52,
      48,
      canvas.fade(palette.sky[0], palette.sky[1]),
      4,
    );
  canvas.circle(x + 280, 320, 62, palette.warm);
  // Both bars are 76 long and 28 wide, and their center is that of the circle, x + 280 and y 320.
  canvas.path(`M${x + 266} 282h28v24h24v28h-24v24h-28v-24h-24v-28h24z`, '#ffffff');
  canvas.rect(x + 190, 520, 180, 120, palette.near, 6);
  // Two doors with a gap of 8, through which the darker frame shows as a center post.
  canvas.rect(x + 200, 532, 76, 108, palette.sky[1], 2);
  canvas.rect(x + 284, 532, 76, 108, palette.sky[1], 2);
  canvas.rect(x + 160, 500, 240, 22, palette.cool, 6);
  canvas.rect(0, 640, WIDTH, 160, palette.middle);
  canvas.rect(0, 640, WIDTH, 26, palette.wall);
  for (let dash = 20; dash < WIDTH; dash += 170)
    canvas.rect(dash, 736, 90, 8, '#ffffff', 4, { opacity: 0.7 });
  // The vehicle is 280 long, so it ends at 1040 at most. All its parts are placed relative to this
  // value.
  const car = canvas.between(120, 760);
  canvas.path(`M${car} 590q0 -14 14 -14h190q20 0 36 30l24 36q16 6 16 24v34H${car}z`, '#ffffff');
  canvas.rect(car, 646, 280, 16, palette.warm);
  canvas.path(`M${car + 212} 592q12 0 22 16l18 32h-50v-48z`, palette.near);
  canvas.path(`M${car + 78} 592h18v14h14v18h-14v14h-18v-14h-14v-18h14z`, palette.warm);
  canvas.rect(car + 120, 562, 40, 16, palette.cool, 6);
  // The wheels are centered on y 700, the lower edge of the body, and cover it.
  for (const wheel of [62, 222]) {
    canvas.circle(car + wheel, 700, 28, palette.near);
    canvas.circle(car + wheel, 700, 12, palette.wall);
  }
  drawLeafTree(canvas, 70, 660, canvas.between(190, 250), '#6aa877');
  drawLeafTree(canvas, 1140, 660, canvas.between(190, 250), '#6aa877');
}

export function drawCourthouse(canvas: Canvas, palette: Palette) {
  drawSky(canvas, palette, 600);
  // One gradient serves several shapes. SVG fits it to the bounds of each shape by default, so
  // each shows the full fade.
  const stone = canvas.fade('#ffffff', palette.wall);
  canvas.path('M150 300L600 130L1050 300Z', stone);
  canvas.path('M250 282L600 152L950 282Z', palette.far, { opacity: 0.5 });
  canvas.rect(150, 300, 900, 46, stone);
  canvas.rect(150, 340, 900, 8, palette.middle, 0, { opacity: 0.4 });
  // The shaded wall behind the columns, which must be painted before them.
  canvas.rect(190, 348, 820, 280, palette.middle);
  canvas.path('M530 628V450h140V628z', palette.near);
  const columns = canvas.pick(6, 8);
  for (let at = 0; at < columns; at++) {
    // Spreads the columns from 200 to 944 whatever their number: 149 apart for six and 106 for
    // eight. Both exceed the 76 of the top and bottom slabs.
    const x = 200 + (at * 744) / (columns - 1);
    canvas.rect(x, 366, 56, 250, stone);
    canvas.rect(x + 38, 366, 18, 250, palette.far, 0, { opacity: 0.45 });
    canvas.rect(x - 10, 348, 76, 20, '#ffffff', 4);
    canvas.rect(x - 10, 610, 76, 20, '#ffffff', 4);
  }
  // Each step starts 34 further left and is 68 wider, so all stay centered on 600. They are 35
  // high but only 34 apart, which avoids visible seams.
  for (let step = 0; step < 5; step++)
    canvas.rect(
      130 - step * 34,
      628 + step * 34,
      940 + step * 68,
      35,
      step % 2 ? '#ffffff' : palette.wall,
    );
  // Moves the ends of the beam in opposite directions by a third of this value. The pans below add
  // the same amounts and so hang 18 under the ends: with 12, the left end is at 216 and its pan at
  // 234.
  const tilt = canvas.between(-16, 16);
  canvas.circle(600, 226, 40, palette.warm);
  canvas.rect(596, 196, 8, 60, '#ffffff');
  canvas.line(
    [
      [572, 212 + tilt / 3],
      [628, 212 - tilt / 3],
    ],
    '#ffffff',
    5,
  );
  canvas.path(
    `M560 ${230 + tilt / 3}h24q-12 16 -24 0zM616 ${230 - tilt / 3}h24q-12 16 -24 0z`,
    '#ffffff',
  );
  for (let at = 0; at < 5; at++)
    drawPerson(
      canvas,
      canvas.between(200, 1000),
      canvas.between(700, 780),
      canvas.between(100, 130),
      canvas.pick(palette.near, palette.middle, palette.warm),
    );
}
