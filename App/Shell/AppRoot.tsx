import { useEffect } from 'react';
import { Provider } from 'react-redux';
import { ErrorBoundary } from '@/Components/ErrorBoundary';
import { ActionSheetProvider } from '@/Platform/Dialogs/actionSheet';
import { AppearanceThemeProvider } from '@/Themes/AppearanceThemeProvider';
import { RootContainer } from './RootContainer';
import { SystemEventActions } from './SystemEventsRedux';
import { store } from './store';
import { listenToSystemEvents, openInitialLink } from './systemEvents';
import { exposeAppForTests } from './testHandles';

listenToSystemEvents(store);
exposeAppForTests(store);
// Read the initial link before the first render, as the splash ad waits for it.
openInitialLink(store);
let windowCount = 0;

export function AppRoot() {
  useEffect(() => {
    // Android can open another window while the JavaScript keeps running. Open the link of the new window, too.
    if (windowCount++ > 0) openInitialLink(store);
    return () => void store.dispatch(SystemEventActions.windowClosed());
  }, []);
  return (
    <Provider store={store}>
      <AppearanceThemeProvider>
        <ActionSheetProvider>
          <ErrorBoundary>
            <RootContainer />
          </ErrorBoundary>
        </ActionSheetProvider>
      </AppearanceThemeProvider>
    </Provider>
  );
}
