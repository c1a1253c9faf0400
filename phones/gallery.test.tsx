/*
 * Renders each gallery entry that isn't a function, in each of its states, and checks the layout
 * with `findLayoutFaults`. Faults go into the shared `warnings` instead of failing at once, so a
 * single run reports them all.
 */
import { render } from '@testing-library/react-native/pure';
import { ScrollView } from 'react-native';
import { Provider } from 'react-redux';
import { entries } from '../App/Gallery/entries';
import { ActionSheetProvider } from '../App/Platform/Dialogs/actionSheet';
import { store } from '../App/Shell/store';
import { AppearanceThemeProvider } from '../App/Themes/AppearanceThemeProvider';
import { advanceTime, startApp, warnings } from './appDriver.ts';
import { findLayoutFaults } from './findLayoutFaults.ts';

const os = process.env.EXPO_OS;
jest.setTimeout(600_000);

test(`${os}: shared components are completely visible in all their states`, async () => {
  const close = await startApp();
  await close();
  for (const [name, entry] of Object.entries(entries)) {
    // Skip entries that are functions. They need a whole page, so only the browser tests render them.
    if (typeof entry === 'function') continue;
    for (const [state, element] of Object.entries(entry)) {
      const { container, unmount } = await render(
        <Provider store={store}>
          <AppearanceThemeProvider>
            <ActionSheetProvider>
              <ScrollView>{element}</ScrollView>
            </ActionSheetProvider>
          </AppearanceThemeProvider>
        </Provider>,
      );
      // Wait until embedded web pages have rendered, too.
      await advanceTime(100);
      for (const fault of await findLayoutFaults(container)) {
        warnings.add(`${name}, ${state}: ${fault}`);
      }
      // The `pure` import doesn't unmount anything by itself, so without this line earlier states
      // would stay mounted while later ones render.
      await unmount();
    }
  }
  // This also fails for warnings that other code has added to the same collection.
  expect([...warnings]).toEqual([]);
});
