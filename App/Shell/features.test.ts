/*
 * Checks the whole feature list for clashes: repeated slice keys, route names or action types, and
 * modules that declare the same record or slot content twice. The slices and routes are collected
 * once, when the module loads, and shared by the tests.
 */
import type { Routes } from '@/Navigation/feature';
import { defineRecord } from '@/Store/record';
import { createRegistry, createSlot } from '@/Store/slot';
import { features } from './features';
import { getScreenComponent } from './screens';

const slices = features.flatMap((feature) => feature.slices ?? []);

/**
 * Lists a stack's own route before the routes inside it, at any depth: a stack a with the screen b
 * gives a, then b.
 */
const flattenRoutes = (routes: Routes = {}): [string, Routes[keyof Routes]][] =>
  Object.entries(routes).flatMap(([name, route]) => [
    [name, route],
    ...('stack' in route ? flattenRoutes(route.stack) : []),
  ]);
const routes = features.flatMap(({ routes: { root, main, tabs } = {} }) => [
  ...flattenRoutes(root),
  ...flattenRoutes(main),
  ...flattenRoutes(tabs),
]);

/** Several slices may handle this action type. All other action types must be unique. */
const SHARED_TYPE = 'RESET';

test.each([
  ['slices', slices.map(({ key }) => key)],
  ['routes', routes.map(([name]) => name)],
  [
    'action types',
    slices
      .flatMap((slice) => ('Actions' in slice && slice.Actions ? Object.values(slice.Actions) : []))
      .map(({ type }) => type)
      .filter((type) => type !== SHARED_TYPE),
  ],
])('%s have unique names', (_, names) => {
  // An empty list would pass the next check without testing anything.
  expect(names).not.toEqual([]);
  // `indexOf` finds the first occurrence, so only repeats remain: a, b, a gives a.
  expect(names.filter((name, at) => names.indexOf(name) !== at)).toEqual([]);
});

test('every route has a screen, and declaring a record or slot content twice throws', () => {
  // Load all screens: `defineRecord` and `fill` throw if two modules use the same record name or slot.
  for (const [name, route] of routes) {
    if (route && !('stack' in route) && !route.screen) getScreenComponent(name);
  }

  const slot = createSlot('');
  const registry = createRegistry<string>();
  for (const declare of [
    () => defineRecord('Twice', {}),
    () => slot.fill('content'),
    () => registry.add('name', 'content'),
  ]) {
    // The first call has to succeed, and the second has to throw a message that contains `twice`.
    declare();
    expect(declare).toThrow('twice');
  }
});
