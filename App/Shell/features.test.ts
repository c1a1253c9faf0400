import type { Routes } from '@/Navigation/feature';
import { defineRecord } from '@/Store/record';
import { slot, slots } from '@/Store/slot';
import { features } from './features';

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

/** Several slices answer to the one, and both the wallet and pages outside it open the other. */
const shared = ['RESET', 'QRCodeScanner'];

test.each([
  ['slices', slices.map(({ key }) => key)],
  ['routes', routes.map(([name]) => name)],
  [
    'action types',
    slices.flatMap((slice) => ('Types' in slice && slice.Types ? Object.values(slice.Types) : [])),
  ],
])('no two %s of the app have one name', (_, names) => {
  expect(names).not.toEqual([]);
  const twice = names.filter((name, at) => names.indexOf(name) !== at);
  expect(twice.filter((name) => !shared.includes(name))).toEqual([]);
});

test('a second record or content of one name is refused', () => {
  // The modules behind the screens declare things too.
  for (const [, route] of routes) if (route && 'screen' in route) route.screen();

  const one = slot('');
  const many = slots<string>();
  for (const declare of [
    () => defineRecord('Twice', {}),
    () => one.fill('content'),
    () => many.add('name', 'content'),
  ]) {
    declare();
    expect(declare).toThrow('twice');
  }
});
