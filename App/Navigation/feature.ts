import type { PluggedSlice } from '@/Store/slice';
import type { Worker } from '@/Store/worker';

/**
 * What a feature plugs into the app. Each room that has a part in the running app declares it in its
 * `feature.ts`; the Shell puts them together.
 */
export type Feature = {
  slices?: readonly PluggedSlice[];
  workers?: readonly Worker[];
};
