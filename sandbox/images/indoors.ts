/*
 * Paints market, interior and chart scenes onto a given canvas, one function per scene. As later
 * shapes cover earlier ones, each function goes from the background to the foreground, and objects
 * often rely on a later shape to hide their lower edge. Variation comes from the random methods of
 * the canvas, whose order of calls therefore determines the image. Random ranges and fixed
 * positions are matched to each other, so check the neighbors of an object before changing either.
 */
import { type Canvas, HEIGHT, WIDTH } from './canvas.ts';
import type { Palette } from './palettes.ts';
import { drawCrowd, drawPerson, drawRoom, drawWindow } from './parts.ts';

export function drawMarket(canvas: Canvas, palette: Palette) {
  canvas.rect(0, 0, WIDTH, HEIGHT, canvas.fade(palette.sky[0], palette.sky[2]));
  // A backdrop of pale blocks with uneven tops. They are 160 wide and 170 apart, so a narrow gap
  // remains.
  for (let x = -20; x < WIDTH; x += 170)
    canvas.rect(x, canvas.between(60, 180), 160, 520, canvas.pick(palette.far, palette.middle), 4, {
      opacity: 0.7,
    });
  // Precedes the stalls, so the people appear behind them.
  drawCrowd(canvas, 560, 210, palette.near, palette.middle, palette.warm, palette.cool);
  // Picked as a pair, before the loop, so that all awnings have the same stripes.
  const colors = canvas.pick(
    [palette.warm, '#ffffff'],
    [palette.cool, '#ffffff'],
    ['#f2b134', '#ffffff'],
  );
  for (let stall = 0; stall < 3; stall++) {
    // A stall is 392 wide. Even if two neighbors move towards each other by 12 each, 420 - 24 -
    // 392 = 4 units remain between them.
    const x = stall * 420 - 40 + canvas.between(-12, 12);
    for (let stripe = 0; stripe < 8; stripe++) {
      const left = x + stripe * 48;
      // A strip of the awning with a rounded lower end. It is 48 wide at the bottom, like the
      // distance between strips, so they touch there.
      canvas.path(`M${left + 10} 230h36l6 110q-24 34 -48 0z`, colors[stripe % 2] ?? '#ffffff');
    }
    canvas.rect(x + 4, 224, 386, 12, palette.near, 4);
    for (const pole of [12, 372]) canvas.rect(x + pole, 236, 10, 420, palette.near);
    for (let crate = 0; crate < 3; crate++) {
      const left = x + 8 + crate * 128;
      // Picked once per crate, so a crate holds one kind of fruit.
      const fruit = canvas.pick('#f25c54', '#f7b538', '#7fb069', '#f4845f', '#9d4edd', '#ffe066');
      // Two rows of six. Fruit 7 is in column 1 of row 1, at left + 35 and about y 581. The crate
      // is painted afterwards and hides the lower part of the front row.
      for (let at = 0; at < 12; at++)
        canvas.circle(
          left + 18 + (at % 6) * 17,
          598 - Math.floor(at / 6) * 17 + canvas.between(-3, 3),
          13,
          fruit,
          { stroke: '#00000022', width: 2 },
        );
      canvas.rect(left, 600, 120, 60, '#a9743f', 4);
      canvas.rect(left, 616, 120, 5, '#00000033');
    }
    // Starts at 658, slightly above the lower edge of the crates at 660, so they seem to stand
    // behind it.
    canvas.rect(x, 658, 392, 142, canvas.fade('#8a5a34', '#5e3b25'));
  }
  canvas.path('M0 70Q300 160 600 80T1200 60', 'none', { stroke: palette.near, width: 3 });
  for (let at = 0; at < 10; at++) {
    // One sine wave over the ten lamps roughly follows the cord, which sags on the left and rises
    // on the right.
    const y = 100 + Math.sin((at / 9) * Math.PI * 2) * 26;
    canvas.circle(50 + at * 122, y, 44, canvas.glow(`${palette.light}bb`, `${palette.light}00`));
    canvas.circle(50 + at * 122, y, 11, palette.light);
  }
}

export function drawLaboratory(canvas: Canvas, palette: Palette) {
  drawRoom(canvas, palette);
  // The window goes to the far left or the far right. The dots below stay between x 440 and 798,
  // so they are clear of both places.
  drawWindow(canvas, palette, canvas.pick(90, 820), 90, 290, 220);
  const board = canvas.between(480, 560);
  // Four dots above three, each slightly shifted. Dot 5 is in column 1 of row 1, around board + 66
  // and y 220.
  const dots = Array.from(
    { length: 7 },
    (_, at) =>
      [
        board + (at % 4) * 66 + canvas.between(-14, 14),
        130 + Math.floor(at / 4) * 90 + canvas.between(-14, 30),
      ] as const,
  );
  // Uses the same points as the circles and comes first, so that the circles cover its corners.
  canvas.line(dots, palette.middle, 6);
  for (const [x, y] of dots)
    canvas.circle(
      x,
      y,
      canvas.between(14, 26),
      canvas.pick(palette.warm, palette.cool, palette.middle),
    );
  canvas.rect(0, 560, WIDTH, 34, palette.middle);
  canvas.rect(0, 594, WIDTH, 206, canvas.fade(palette.far, palette.middle));
  for (let x = 40; x < WIDTH; x += 290)
    canvas.rect(x, 624, 260, 150, '#ffffff', 8, { opacity: 0.25 });
  const liquids = [palette.warm, palette.cool, '#7bc47f', '#f2c14e', '#b388eb'];
  for (let flask = 0; flask < 4; flask++) {
    const x = 90 + flask * 118 + canvas.between(-10, 10);
    // Adds a random whole number from 0 to 4 to the position and wraps around, so the index always
    // fits the five colors.
    const color = liquids[(flask + Math.floor(canvas.between(0, 5))) % 5] ?? palette.warm;
    // Both kinds of vessel end at y 560, the top of the bench.
    if (canvas.chance(0.5)) {
      canvas.path(`M${x - 14} 400h28v60l42 88q4 12 -10 12h-92q-14 0 -10 -12l42 -88z`, '#ffffff', {
        opacity: 0.7,
      });
      canvas.path(`M${x - 30} 494h60l24 52q3 10 -8 10h-92q-11 0 -8 -10z`, color);
      canvas.circle(x, 520, 6, '#ffffff', { opacity: 0.7 });
    } else {
      canvas.rect(x - 24, 380, 48, 180, '#ffffff', 20, { opacity: 0.7 });
      // The level varies, but the rectangle is 70 high and so reaches at least y 490. This
      // overlaps the rounded lower part, which always starts at 486.
      canvas.rect(x - 18, canvas.between(420, 490), 36, 70, color, 4);
      canvas.path(`M${x - 18} 486h36v54q-18 24 -36 0z`, color);
    }
  }
  const x = canvas.between(780, 900);
  canvas.path(`M${x - 90} 560h210v-26h-60q70 -90 10 -190l-34 18q46 90 -16 172h-110z`, palette.near);
  // Each rectangle turns around its own center, not around a common one. The second is therefore
  // placed along the tilted axis, with its center 30 to the left and 94 higher, so that the two
  // line up.
  canvas.rect(x - 42, 260, 52, 190, '#ffffff', 8, { turn: -18, stroke: palette.near, width: 8 });
  canvas.rect(x - 66, 236, 40, 50, palette.warm, 6, { turn: -18 });
  canvas.rect(x - 70, 478, 120, 14, palette.near, 4);
  canvas.circle(x + 50, 430, 20, palette.cool);
}

export function drawNewsroom(canvas: Canvas, palette: Palette) {
  canvas.rect(0, 0, WIDTH, HEIGHT, canvas.fade(palette.near, palette.middle));
  // Paints a screen with a frame of 8 units and one of four random contents. The contents are
  // given as shares of the size, so they fit both the large and the small screens.
  const screen = (x: number, y: number, width: number, height: number) => {
    canvas.rect(x - 8, y - 8, width + 16, height + 16, '#0c1020', 10);
    canvas.rect(x, y, width, height, canvas.fade(palette.sky[0], palette.sky[1]), 4);
    const shown = canvas.pick('bars', 'line', 'globe', 'hills');
    if (shown === 'bars')
      for (let bar = 0; bar < 6; bar++)
        canvas.rect(
          x + width * (0.1 + bar * 0.14),
          y + height * canvas.between(0.25, 0.7),
          width * 0.09,
          height * 0.2,
          canvas.pick(palette.warm, palette.light),
          3,
        );
    else if (shown === 'line')
      canvas.line(
        Array.from(
          { length: 7 },
          (_, at) =>
            [x + width * (0.08 + at * 0.14), y + height * canvas.between(0.25, 0.75)] as const,
        ),
        palette.light,
        6,
      );
    else if (shown === 'globe') {
      // The radius depends on the height, the shorter side of these screens, so the globe fits.
      const [middle, radius] = [x + width / 2, height * 0.36];
      canvas.circle(middle, y + height / 2, radius, palette.cool, {
        stroke: palette.light,
        width: 4,
      });
      // A narrow ellipse with the full height of the globe looks like a meridian, and the line
      // below like the equator.
      canvas.ellipse(middle, y + height / 2, radius * 0.45, radius, 'none', {
        stroke: palette.light,
        width: 3,
      });
      canvas.line(
        [
          [middle - radius, y + height / 2],
          [middle + radius, y + height / 2],
        ],
        palette.light,
        3,
      );
    } else
      canvas.path(
        `M${x} ${y + height}l${width * 0.3} ${-height * 0.6}l${width * 0.2} ${height * 0.3}l${width * 0.2} ${-height * 0.4}l${width * 0.3} ${height * 0.7}z`,
        palette.light,
        { opacity: 0.8 },
      );
  };
  screen(330, 90, 540, 290);
  // Two small screens of 130 with a gap of 30 are as high as the large one, so all columns end at
  // y 380.
  for (const x of [60, 930]) for (const y of [90, 250]) screen(x, y, 210, 130);
  // Lies over the screens but behind the speakers, which makes them stand out.
  canvas.circle(600, 430, 420, canvas.glow(`${palette.light}44`, `${palette.light}00`));
  // Either one speaker in the middle or two at equal distances from it.
  const speakers = canvas.pick([600], [470, 730]);
  for (const x of speakers) {
    const coat = canvas.pick(palette.near, '#2f3b66', palette.warm, palette.cool);
    // The parts of a person overlap on purpose: coat, shirt, tie, neck, head and then hair.
    // Another order would hide some of them.
    canvas.path(`M${x - 120} 640q4 -150 84 -166h72q80 16 84 166z`, coat);
    canvas.path(`M${x - 30} 474h60l-30 80z`, '#ffffff');
    canvas.path(`M${x - 7} 486h14l6 50l-13 20l-13 -20z`, palette.warm);
    canvas.rect(x - 22, 430, 44, 56, '#e8b48c', 12);
    canvas.ellipse(x, 396, 50, 60, '#f3c7a1');
    canvas.path(
      `M${x - 54} 400q-8 -84 54 -84t54 84q-12 -40 -34 -48q-40 18 -64 0q-10 18 -10 48z`,
      canvas.pick('#2a2230', '#4a3328', '#3b3a44'),
    );
  }
  // Follows the speakers to hide the lower edge of their coats at y 640. The curve rises to 600 in
  // the middle.
  canvas.path('M120 640Q600 560 1080 640V800H120Z', canvas.fade('#ffffff', palette.far));
  canvas.path('M120 640Q600 560 1080 640V672Q600 592 120 672Z', palette.warm);
  // A second loop over the speakers, because the microphones stand on the desk and must be painted
  // after it.
  for (const x of speakers) {
    canvas.rect(x - 5, 570, 10, 60, '#20243a');
    canvas.ellipse(x, 562, 16, 24, '#20243a');
  }
}

export function drawChart(canvas: Canvas, palette: Palette) {
  const dark = canvas.chance(0.5);
  // Follows the background, so that the grid and the base line stay visible on both.
  const ink = dark ? '#ffffff' : palette.near;
  canvas.rect(0, 0, WIDTH, HEIGHT, dark ? canvas.fade(palette.near, palette.middle) : palette.wall);
  for (let y = 160; y < 720; y += 90) canvas.rect(90, y, 1020, 2, ink, 0, { opacity: 0.14 });
  // The sign of the trend. It rises in about two of three charts.
  const rising = canvas.chance(0.65) ? 1 : -1;
  // The height of the trend at a step, always 470 at step 6. As y points down, a rising trend goes
  // from 626 at step 0 to 314 at step 12.
  const level = (at: number) => 470 - rising * (at - 6) * 26;
  for (let at = 0; at < 12; at++) {
    // Can be as low as 626 + 110 = 736, below the base line. The limit of 700 keeps each bar at
    // least 10 high, standing on y 710.
    const top = level(at) + canvas.between(20, 110);
    canvas.rect(
      108 + at * 84,
      Math.min(top, 700),
      46,
      710 - Math.min(top, 700),
      canvas.fade(palette.cool, `${palette.cool}55`),
      6,
    );
  }
  const points = Array.from(
    { length: 13 },
    (_, at) => [90 + at * 84, level(at) - 40 + canvas.between(-60, 60)] as const,
  );
  // Adds the two lower corners to the points of the line, which closes the area below it. The area
  // fades out towards the base.
  canvas.shape(
    [...points, [1098, 710], [90, 710]],
    canvas.fade(`${palette.warm}77`, `${palette.warm}00`),
  );
  canvas.line(points, palette.warm, 9);
  // Marks every third point, five of the 13, including the first and the last.
  for (const [x, y] of points.filter((_, at) => at % 3 === 0))
    canvas.circle(x, y, 13, '#ffffff', { stroke: palette.warm, width: 6 });
  canvas.rect(90, 708, 1020, 5, ink, 2, { opacity: 0.5 });
  // Uses the upper corner that the line leaves free: the left one if it rises, the right one if it
  // falls.
  const [x, y] = rising > 0 ? [250, 210] : [950, 210];
  if (canvas.chance(0.5)) {
    canvas.circle(x, y, 100, palette.far);
    // The sectors run clockwise from the top: this one to 120 degrees, at x + 87 and y + 50, the
    // next to 210. The circle underneath shows as the rest.
    canvas.path(`M${x} ${y}V${y - 100}A100 100 0 0 1 ${x + 87} ${y + 50}Z`, palette.warm);
    canvas.path(`M${x} ${y}L${x + 87} ${y + 50}A100 100 0 0 1 ${x - 50} ${y + 87}Z`, palette.cool);
    // Covers the middle in a background color, which turns the pie into a ring.
    canvas.circle(x, y, 52, dark ? palette.near : palette.wall);
  } else {
    // Stacks the coins upwards, so each covers part of the one below. The darker ellipse is 12
    // lower and forms the rim.
    for (let coin = 0; coin < 4; coin++) {
      canvas.ellipse(x, y + 70 - coin * 30, 92, 32, '#b9802a');
      canvas.ellipse(x, y + 58 - coin * 30, 92, 32, '#f4c95d');
    }
    // Lies on the top coin, whose center is at y + 58 - 90 = y - 32.
    canvas.ellipse(x, y - 32, 62, 20, 'none', { stroke: '#b9802a', width: 6 });
  }
}

export function drawKitchen(canvas: Canvas, palette: Palette) {
  drawRoom(canvas, palette);
  // Four rows of 15 tiles with gaps of 4. Tile 17 is in column 2 of row 1, at x 164 and y 332. The
  // last row reaches y 574 and is cut off by the worktop at 560.
  for (let at = 0; at < 60; at++)
    canvas.rect((at % 15) * 82, 250 + Math.floor(at / 15) * 82, 78, 78, '#ffffff', 4, {
      opacity: canvas.between(0.15, 0.55),
    });
  // Covers the tiles behind it. In its whole range it stays between the tool rail, which ends at
  // 340, and the shelf, which starts at 880.
  drawWindow(canvas, palette, canvas.between(430, 540), 60, 300, 220);
  canvas.rect(60, 96, 280, 12, palette.near, 4);
  for (let tool = 0; tool < 4; tool++) {
    const x = 96 + tool * 66;
    canvas.rect(x - 3, 104, 6, 96, palette.near);
    if (canvas.chance(0.5)) canvas.circle(x, 214, 27, palette.middle);
    else canvas.rect(x - 20, 190, 40, 54, palette.middle, 8);
  }
  canvas.rect(880, 110, 250, 14, palette.near, 4);
  // The jars reach y 112, 2 units below the top of the shelf, so no gap shows under them.
  for (let jar = 0; jar < 4; jar++)
    canvas.rect(
      892 + jar * 60,
      52,
      46,
      60,
      canvas.pick(palette.warm, palette.cool, '#ffffff', '#f2c14e'),
      8,
    );
  canvas.rect(0, 560, WIDTH, 36, palette.far);
  canvas.rect(0, 596, WIDTH, 204, canvas.fade(palette.middle, palette.near));
  const pot = canvas.between(230, 360);
  const color = canvas.pick(palette.warm, palette.cool, '#e76f51');
  // The height of 90 + 50 puts the bottom exactly on the worktop at y 560.
  canvas.path(`M${pot - 130} 420h260v90q0 50 -50 50h-160q-50 0 -50 -50z`, color);
  canvas.rect(pot - 146, 404, 292, 22, palette.near, 10);
  for (const side of [-170, 130]) canvas.rect(pot + side, 446, 40, 20, palette.near, 8);
  // Three wisps, one above the center and one on either side. The second half of each curve
  // mirrors the first, which gives the wave.
  for (let steam = -1; steam < 2; steam++)
    canvas.path(`M${pot + steam * 60} 380q-30 -40 0 -80t0 -80`, 'none', {
      stroke: '#ffffff',
      width: 13,
      opacity: 0.65,
    });
  const bowl = canvas.between(600, 720);
  // The fruit comes before the bowl, whose front then hides its lower part.
  for (let at = 0; at < 9; at++)
    canvas.circle(
      bowl - 90 + at * 22,
      470 + canvas.between(-16, 8),
      canvas.between(18, 30),
      canvas.pick('#f25c54', '#7fb069', '#ffe066', '#f4845f', '#ffffff'),
    );
  canvas.path(`M${bowl - 130} 474h260q-14 86 -90 86h-80q-76 0 -90 -86z`, '#ffffff');
  canvas.path(`M${bowl - 122} 500h244l-8 18h-228z`, palette.cool);
  canvas.rect(880, 536, 240, 24, '#b98550', 8);
  // The slices are 48 wide but only 40 apart, so each overlaps the previous one.
  for (let slice = 0; slice < 5; slice++)
    canvas.ellipse(910 + slice * 40, 522, 24, 17, canvas.pick('#f4845f', '#7fb069'), {
      stroke: '#ffffff',
      width: 4,
    });
  canvas.path('M1060 536l70 -120l14 8l-56 112z', '#c8d0da');
}

export function drawMuseum(canvas: Canvas, palette: Palette) {
  drawRoom(canvas, palette, 640);
  for (let frame = 0; frame < 3; frame++) {
    const [width, height] = [canvas.between(220, 310), canvas.between(200, 300)];
    // Centers the picture in a slot of 320 and on y 330. A width of 220 in the first slot gives an
    // x of 70 + 50 = 120.
    const [x, y] = [70 + frame * 380 + (320 - width) / 2, 330 - height / 2];
    // A cone of light from the ceiling, 60 wider than the picture on both sides. It has to precede
    // the frame, which would otherwise be tinted.
    canvas.shape(
      [
        [x + width / 2 - 30, 0],
        [x + width / 2 + 30, 0],
        [x + width + 60, y + height + 70],
        [x - 60, y + height + 70],
      ],
      palette.light,
      { opacity: 0.35 },
    );
    // A full rectangle, 16 larger on each side. The picture covers its middle, so only the border
    // remains.
    canvas.rect(
      x - 16,
      y - 16,
      width + 32,
      height + 32,
      canvas.pick(palette.near, '#b98a3e', '#ffffff'),
      3,
    );
    canvas.rect(
      x,
      y,
      width,
      height,
      canvas.fade(
        canvas.pick(...palette.sky),
        canvas.pick(palette.wall, palette.warm, palette.cool),
      ),
    );
    const art = canvas.pick('hills', 'circles', 'vase', 'blocks');
    if (art === 'hills') {
      canvas.circle(x + width * 0.7, y + height * 0.3, 24, palette.warm);
      // The horizontal steps add up to the full width, so the hills end exactly at the right side
      // of the picture.
      canvas.path(
        `M${x} ${y + height * 0.8}l${width * 0.3} ${-height * 0.4}l${width * 0.2} ${height * 0.2}l${width * 0.25} ${-height * 0.3}l${width * 0.25} ${height * 0.4}V${y + height}H${x}z`,
        palette.near,
      );
    } else if (art === 'circles') {
      // The centers keep a fifth of the size away from the sides. For the smallest picture that is
      // 44 and 40, more than the largest radius of 38, so no circle touches the frame.
      for (let at = 0; at < 6; at++)
        canvas.circle(
          x + width * canvas.between(0.2, 0.8),
          y + height * canvas.between(0.2, 0.8),
          canvas.between(16, 38),
          canvas.pick(palette.warm, palette.cool, palette.near, '#ffffff'),
          { opacity: 0.8 },
        );
    } else if (art === 'vase') {
      const middle = x + width / 2;
      canvas.path(
        `M${middle - 22} ${y + height * 0.2}h44l-8 40q60 40 34 ${height * 0.5}h-96q-26 ${-height * 0.34} 34 ${-height * 0.5}z`,
        '#ffffff',
      );
      canvas.path(`M${middle - 46} ${y + height * 0.56}q46 20 92 0v20q-46 20 -92 0z`, '#3b6fb5');
    } else {
      // A grid of three by three with gaps of 4. About three in ten cells stay empty and show the
      // background.
      for (let at = 0; at < 9; at++)
        if (canvas.chance(0.7))
          canvas.rect(
            x + 10 + ((at % 3) * (width - 20)) / 3,
            y + 10 + (Math.floor(at / 3) * (height - 20)) / 3,
            (width - 32) / 3,
            (height - 32) / 3,
            canvas.pick(palette.warm, palette.cool, palette.near, '#ffffff', '#f2c14e'),
          );
    }
  }
  canvas.rect(430, 690, 340, 24, palette.near, 6);
  for (const leg of [460, 724]) canvas.rect(leg, 710, 16, 50, palette.near);
  // Visitors come last and are larger than the people in the outdoor scenes, as they stand close
  // to the viewer.
  for (let visitor = 0; visitor < 4; visitor++)
    drawPerson(
      canvas,
      130 + visitor * 300 + canvas.between(-50, 50),
      canvas.between(740, 790),
      canvas.between(230, 270),
      canvas.pick(palette.near, palette.middle, palette.warm, palette.cool),
    );
}
