/*
 * Paints five outdoor scenes from back to front: a background over the whole canvas, then distant
 * layers, then the foreground. Later shapes cover earlier ones, so the order of calls is part of
 * the picture. Positions and subjects vary through `between`, `pick` and `chance` of the canvas,
 * while most colors come from the palette. Where a scene has water, the x that `drawSky` returns
 * for its light goes on to `drawWater`, which puts the reflection below it.
 */
import { type Canvas, HEIGHT, WIDTH } from './canvas.ts';
import type { Palette } from './palettes.ts';
import { drawPeak, drawPerson, drawPine, drawRidge, drawSky, drawWater } from './parts.ts';

export function drawSea(canvas: Canvas, palette: Palette) {
  const horizon = canvas.between(390, 470);
  const shine = drawSky(canvas, palette, horizon);
  // The island is painted before the water and ends exactly on the horizon. It is 540 units wide,
  // so it spans -120 to 420 or 760 to 1300 and leaves the middle open.
  if (canvas.chance(0.6)) {
    const x = canvas.pick(-120, 760);
    canvas.path(`M${x} ${horizon}q150 -110 270 -40t270 40z`, palette.far);
  }
  drawWater(canvas, horizon, palette, shine);
  const subject = canvas.pick('sail', 'cargo', 'lighthouse');
  const x = canvas.between(330, 760);
  if (subject === 'sail') {
    // Both boats are the same drawing scaled by `size`. The small one also sits higher, which
    // makes it look farther away: y is horizon + 150 for size 1 and horizon + 105 for 0.5.
    for (const [dx, size] of [
      [0, 1],
      [canvas.between(230, 330), 0.5],
    ] as const) {
      const y = horizon + 60 + 90 * size;
      canvas.path(`M${x + dx} ${y - 230 * size}V${y}h${-92 * size}z`, '#ffffff');
      canvas.path(
        `M${x + dx + 8 * size} ${y - 200 * size}q${90 * size} ${100 * size} ${80 * size} ${200 * size}h${-80 * size}z`,
        palette.warm,
      );
      canvas.path(
        `M${x + dx - 110 * size} ${y + 10 * size}h${210 * size}q${-30 * size} ${40 * size} ${-60 * size} ${42 * size}h${-100 * size}z`,
        palette.near,
      );
    }
  } else if (subject === 'cargo') {
    const y = horizon + 90;
    for (let stack = 0; stack < 7; stack++) {
      // The fractional start sets the height of the stack, and rounding down gives the slots: 3.4
      // runs through 3.4, 2.4 and 1.4, so boxes land 90, 60 and 30 above the deck. Boxes of 50 by
      // 28 on a grid of 52 by 30 leave thin gaps.
      for (let level = canvas.between(2, 4.6); level > 1; level--) {
        canvas.rect(
          x - 170 + stack * 52,
          y - 30 * Math.floor(level),
          50,
          28,
          canvas.pick(palette.warm, palette.cool, palette.wall, palette.far),
          2,
        );
      }
    }
    canvas.rect(x + 210, y - 130, 56, 130, '#ffffff', 4);
    canvas.rect(x + 206, y - 112, 64, 14, palette.near, 3);
    canvas.path(`M${x - 230} ${y}h530l-34 70h-452z`, palette.near);
    canvas.path(`M${x - 204} ${y + 48}h484l-12 22h-452z`, palette.warm);
  } else {
    canvas.path(`M700 ${horizon + 150}q120 -120 250 -100t290 40V${HEIGHT}H640z`, palette.near);
    canvas.path(`M900 ${horizon + 70}l16 -250h52l16 250z`, '#ffffff');
    // The bands follow the taper of the tower, whose side moves 16 units inward over a height of
    // 250. The first band starts 80 above the foot, where that makes about 5, hence 905 instead of
    // 900.
    canvas.path(
      `M905 ${horizon - 10}l5 -70h64l5 70zM913 ${horizon - 130}l2 -40h54l2 40z`,
      palette.warm,
    );
    canvas.rect(908, horizon - 222, 68, 44, palette.light, 6);
    canvas.path(`M900 ${horizon - 222}l42 -40l42 40z`, palette.near);
    canvas.path(`M908 ${horizon - 210}L0 ${horizon - 330}V${horizon - 110}Z`, palette.light, {
      opacity: 0.22,
    });
  }
  let gulls = '';
  // All gulls go into one path of open curves. It is stroked with fill 'none', because a fill
  // would color the area below the wings.
  for (let gull = 0; gull < 5; gull++)
    gulls += `M${canvas.between(120, 1000)} ${canvas.between(90, 300)}q14 -16 26 0q14 -16 26 0`;
  canvas.path(gulls, 'none', { stroke: palette.near, width: 4 });
}

export function drawMountain(canvas: Canvas, palette: Palette) {
  const shine = drawSky(canvas, palette, 520);
  for (let at = 0; at < 4; at++)
    drawPeak(
      canvas,
      -40 + at * 400 + canvas.between(-70, 70),
      580,
      canvas.between(240, 390),
      palette.far,
    );
  for (let at = 0; at < 2; at++)
    drawPeak(canvas, canvas.between(160, 1040), 620, canvas.between(220, 330), palette.middle);
  if (canvas.chance(0.5)) drawWater(canvas, 590, palette, shine);
  else drawRidge(canvas, 610, 34, canvas.fade(palette.cool, palette.middle), 3);
  drawRidge(canvas, 720, 26, palette.near, 2);
  for (let x = canvas.between(-20, 60); x < WIDTH; x += canvas.between(46, 130)) {
    // Pines centered between 410 and 790 are skipped to keep a clearing. The tent stands at 500 to
    // 700 and reaches 60 to each side, so it stays within 440 to 760.
    if (Math.abs(x - 600) > 190)
      drawPine(canvas, x, canvas.between(735, 790), canvas.between(110, 230), palette.near);
  }
  const x = canvas.between(500, 700);
  if (canvas.chance(0.5)) {
    canvas.path(`M${x - 60} 712l60 -74l60 74z`, palette.warm);
    canvas.path(`M${x - 14} 712l14 -40l14 40z`, palette.light);
  } else drawPerson(canvas, x, 712, 64, palette.warm);
}

export function drawSatellite(canvas: Canvas, palette: Palette) {
  canvas.rect(0, 0, WIDTH, HEIGHT, canvas.fade('#060a1f', '#101b44', '#274a86'));
  for (let star = 0; star < 90; star++)
    canvas.circle(
      canvas.between(0, WIDTH),
      canvas.between(0, 640),
      canvas.between(0.8, 3),
      '#ffffff',
      { opacity: canvas.between(0.3, 1) },
    );
  // The center of the planet is far down, so only a cap shows: radius 700 around y = 1290 puts its
  // top at 590. The glow reaches 100 units farther and must come first, as the disc covers its
  // inner part.
  const [x, y] = [canvas.between(250, 950), 1290];
  canvas.circle(
    x,
    y,
    800,
    canvas.glow(`${palette.cool}ff`, `${palette.cool}ff`, `${palette.cool}00`),
  );
  canvas.circle(x, y, 700, canvas.fade(palette.cool, '#123a6b', '#0a1f44'));
  for (let land = 0; land < 5; land++) {
    // The offset is measured from the top of the planet. Subtracting a quarter turn makes 0 point
    // up, since y grows downward: land with offset 0 is centered at y = 1290 - 610 = 680.
    const turn = canvas.between(-0.75, 0.75) - Math.PI / 2;
    // The ellipse is tilted by the same offset, roughly converted to degrees (0.75 * 57 is about
    // 43), so that land lies along the curve of the planet.
    canvas.ellipse(
      x + Math.cos(turn) * 610,
      y + Math.sin(turn) * 610,
      canvas.between(60, 170),
      canvas.between(18, 44),
      canvas.pick('#6fb07f', '#ffffff', '#d8c48a'),
      { opacity: 0.6, turn: (turn + Math.PI / 2) * 57 },
    );
  }
  // The rocket takes the place of the satellite, so this branch returns before the orbit and the
  // panels are painted.
  if (canvas.chance(0.4)) {
    const rocket = canvas.between(400, 800);
    canvas.path(`M${rocket - 26} 470l26 330l26 -330z`, canvas.fade('#fff3c4', `${palette.warm}00`));
    canvas.path(`M${rocket} 90c56 70 62 200 44 330h-88c-18 -130 -12 -260 44 -330z`, '#f4f6fb');
    canvas.path(`M${rocket} 90c30 38 44 90 49 150h-98c5 -60 19 -112 49 -150z`, palette.warm);
    canvas.path(
      `M${rocket - 46} 330l-50 130l58 -40zM${rocket + 46} 330l50 130l-58 -40z`,
      palette.warm,
    );
    canvas.circle(rocket, 290, 21, palette.cool, { stroke: '#c5cede', width: 8 });
    canvas.rect(rocket - 28, 420, 56, 44, '#8c97ad', 4);
    return;
  }
  const [left, top] = [canvas.between(440, 720), canvas.between(230, 330)];
  canvas.path(`M-40 ${top + 250}Q${left} ${top - 190} 1240 ${top + 90}`, 'none', {
    stroke: '#ffffff',
    width: 2,
    opacity: 0.35,
  });
  for (const side of [-1, 1]) {
    canvas.rect(left + side * 74 - 24, top - 5, 48, 10, '#c5cede');
    for (let cell = 0; cell < 4; cell++)
      canvas.rect(
        left + side * (126 + cell * 56) - 26,
        top - 62,
        52,
        124,
        canvas.fade('#3d6fd6', '#1d3f91'),
        3,
        { stroke: '#9fb9ee', width: 3 },
      );
  }
  canvas.rect(left - 56, top - 70, 112, 140, canvas.fade('#ffe3a1', '#d79a3c'), 10);
  canvas.rect(left - 34, top - 44, 68, 34, '#fdf6e3', 4);
  canvas.path(`M${left - 60} ${top + 84}q60 76 120 0z`, '#e9eef7');
  canvas.rect(left - 3, top + 104, 6, 40, '#e9eef7');
  canvas.circle(left, top + 148, 9, palette.warm);
}

export function drawFarm(canvas: Canvas, palette: Palette) {
  drawSky(canvas, palette, 400);
  drawRidge(canvas, 400, 50, palette.far);
  drawRidge(canvas, 450, 26, palette.middle);
  const [soil, crop] = canvas.pick(
    ['#c99a3f', '#e8c057'],
    ['#5c9a4c', '#8cc063'],
    ['#8a6a43', '#6fae5a'],
    ['#7d6bb0', '#a590d6'],
  );
  canvas.rect(0, 470, WIDTH, 330, soil);
  const vanish = canvas.between(350, 850);
  // Rows fan out toward the viewer: they are 20 wide and 44 apart at the top, 110 wide and 220
  // apart at the bottom. The left edge of row 2 runs from vanish + 88 to vanish + 440. Extended
  // upward, all left edges meet at y = 387.5.
  for (let at = -9; at < 10; at++)
    canvas.shape(
      [
        [vanish + at * 44, 470],
        [vanish + at * 44 + 20, 470],
        [vanish + at * 220 + 110, 800],
        [vanish + at * 220, 800],
      ],
      crop,
    );
  if (canvas.chance(0.6)) {
    const x = canvas.pick(110, 850);
    canvas.rect(x, 340, 190, 150, palette.warm);
    canvas.path(`M${x - 18} 346l48 -76h130l48 76z`, palette.near);
    canvas.rect(x + 62, 406, 66, 84, '#ffffff');
    canvas.path(`M${x + 66} 410l58 76M${x + 124} 410l-58 76`, 'none', {
      stroke: palette.warm,
      width: 6,
    });
    canvas.path(`M${x + 214} 490V330q32 -44 64 0V490z`, palette.wall);
  } else {
    for (let x = 80; x < 1100; x += 240)
      canvas.path(`M${x} 490V420q100 -84 200 0V490z`, '#ffffff', {
        opacity: 0.75,
        stroke: palette.middle,
        width: 4,
      });
  }
  const x = canvas.between(380, 620);
  const color = canvas.pick(palette.warm, palette.cool);
  canvas.rect(x, 560, 190, 70, color, 10);
  canvas.rect(x + 8, 470, 96, 100, palette.near, 8);
  canvas.rect(x + 20, 484, 72, 60, palette.sky[2], 4);
  canvas.rect(x + 150, 510, 9, 54, palette.near);
  // Subtracting the radius puts both wheels on the same ground line at 684, with their centers at
  // 626 and 646.
  for (const [dx, radius] of [
    [40, 58],
    [170, 38],
  ] as const) {
    canvas.circle(x + dx, 684 - radius, radius, '#2d2a32');
    canvas.circle(x + dx, 684 - radius, radius * 0.45, palette.light);
  }
}

export function drawForest(canvas: Canvas, palette: Palette) {
  // The sky colors run in reverse here, with the horizon color at the top, so the forest is
  // brightened from above.
  canvas.rect(0, 0, WIDTH, HEIGHT, canvas.fade(palette.sky[2], palette.sky[1], palette.far));
  const x = canvas.between(350, 850);
  canvas.circle(x, 200, 420, canvas.glow(`${palette.light}ff`, `${palette.light}00`));
  for (const [color, foot, size, gap] of [
    [palette.far, 600, 380, 70],
    [palette.middle, 670, 470, 110],
  ] as const) {
    for (let at = canvas.between(-40, 20); at < WIDTH + 40; at += gap * canvas.between(0.7, 1.4)) {
      // Trees close to the light at x are left out, within 40 units in the far layer and 120 in
      // the middle one. The clearing thus opens toward the viewer.
      if (Math.abs(at - x) > (gap - 50) * 2)
        drawPine(canvas, at, foot, size * canvas.between(0.7, 1.15), color);
    }
    drawRidge(canvas, foot - 10, 14, color, 2);
  }
  for (let beam = 0; beam < 4; beam++) {
    // Subtracting 1.5 spreads the four beams evenly around x, at -345, -115, 115 and 345.
    const to = x + (beam - 1.5) * 230;
    canvas.shape(
      [
        [x - 20, 0],
        [x + 30, 0],
        [to + 70, 800],
        [to - 40, 800],
      ],
      palette.light,
      { opacity: 0.13 },
    );
  }
  drawRidge(canvas, 730, 18, palette.near, 2);
  canvas.path(`M${x} 722q-70 22 -30 44t-60 34h190q50 -30 -10 -46t-60 -32z`, palette.wall, {
    opacity: 0.6,
  });
  for (const trunk of [canvas.between(10, 150), canvas.between(1010, 1130)]) {
    canvas.path(`M${trunk} 0h64q-6 420 34 800h-130q40 -380 32 -800z`, palette.near);
    // Neighboring circles are 72 apart with radii of at least 60, so they overlap even at
    // different heights and form closed foliage.
    for (let leaf = -2; leaf < 3; leaf++) {
      canvas.circle(
        trunk + 30 + leaf * 72,
        canvas.between(-10, 40),
        canvas.between(60, 96),
        palette.near,
      );
    }
  }
  const subject = canvas.pick('deer', 'walker', 'bird');
  if (subject === 'walker') drawPerson(canvas, x + 30, 740, 110, palette.warm);
  else if (subject === 'deer') {
    const deer = x - 130;
    canvas.path(
      `M${deer} 640q60 -16 100 0l26 -58l24 -6l14 18l-22 12l-8 56l-10 14l4 66h-10l-10 -62h-64l-8 62h-10l-2 -66q-26 -10 -24 -36z`,
      palette.warm,
    );
    canvas.path(
      `M${deer + 138} 576q-6 -34 -26 -44M${deer + 142} 576q10 -30 34 -38M${deer + 130} 552l-20 4M${deer + 152} 552l22 6`,
      'none',
      { stroke: palette.warm, width: 5 },
    );
  } else {
    canvas.path(
      `M${x - 60} 300q40 -60 100 -20q40 -50 110 -30q-60 20 -90 66q-50 30 -120 -16z`,
      '#ffffff',
    );
  }
}
