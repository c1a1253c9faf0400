/*
 * Connects the name of each scene with the function that paints it. `renderScene` looks up the
 * function here and calls it with a new canvas and a palette, and `isScene` accepts exactly the
 * keys of this table.
 */
import type { Scene } from '../story.ts';
import type { Canvas } from './canvas.ts';
import {
  drawCourthouse,
  drawFestival,
  drawHospital,
  drawRailway,
  drawSchool,
  drawSkyline,
  drawStadium,
} from './city.ts';
import {
  drawChart,
  drawKitchen,
  drawLaboratory,
  drawMarket,
  drawMuseum,
  drawNewsroom,
} from './indoors.ts';
import { drawFarm, drawForest, drawMountain, drawSatellite, drawSea } from './nature.ts';
import type { Palette } from './palettes.ts';

/**
 * The `Record` type makes the compiler reject a `Scene` without an entry, so a new scene needs
 * both.
 */
export const scenes: Record<Scene, (canvas: Canvas, palette: Palette) => void> = {
  skyline: drawSkyline,
  stadium: drawStadium,
  festival: drawFestival,
  railway: drawRailway,
  school: drawSchool,
  hospital: drawHospital,
  court: drawCourthouse,
  market: drawMarket,
  laboratory: drawLaboratory,
  newsroom: drawNewsroom,
  chart: drawChart,
  kitchen: drawKitchen,
  museum: drawMuseum,
  sea: drawSea,
  mountain: drawMountain,
  satellite: drawSatellite,
  farm: drawFarm,
  forest: drawForest,
};
