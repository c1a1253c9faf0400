import type { Routes } from '@/Navigation/feature';
import { defineRecord } from '@/Store/record';
import { createRegistry, createSlot } from '@/Store/slot';
import { features } from './features';
import { getScreenComponent } from './screens';

const slices = features.flatMap((feature) => feature.slices ?? []);

const withInner = (routes: Routes = {}): [string, Routes[keyof Routes]][] =>
  Object.entries(routes).flatMap(([name, route]) => [
    [name, route],
    ...('stack' in route ? withInner(route.stack) : []),
  ]);
const routes = features.flatMap(({ routes: { root, main, tabs } = {} }) => [
  ...withInner(root),
  ...withInner(main),
  ...withInner(tabs),
]);

/** Several slices answer to it on purpose. */
const SHARED = 'RESET';

test.each([
  ['slices', slices.map(({ key }) => key)],
  ['routes', routes.map(([name]) => name)],
  [
    'action types',
    slices
      .flatMap((slice) => ('Actions' in slice && slice.Actions ? Object.values(slice.Actions) : []))
      .map(({ type }) => type)
      .filter((type) => type !== SHARED),
  ],
])('no two %s of the app have one name', (_, names) => {
  expect(names).not.toEqual([]);
  expect(names.filter((name, at) => names.indexOf(name) !== at)).toEqual([]);
});

test('every route has its screen, and a second record or content of one name is refused', () => {
  // The modules behind the screens declare things too.
  for (const [name, route] of routes) {
    if (route && !('stack' in route) && !route.screen) getScreenComponent(name);
  }

  const one = createSlot('');
  const many = createRegistry<string>();
  for (const declare of [
    () => defineRecord('Twice', {}),
    () => one.fill('content'),
    () => many.add('name', 'content'),
  ]) {
    declare();
    expect(declare).toThrow('twice');
  }
});
