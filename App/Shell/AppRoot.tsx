import { useEffect } from 'react';
import { Provider } from 'react-redux';
import { ErrorBoundary } from '@/Components/ErrorBoundary';
import { ActionSheetProvider } from '@/Platform/Dialogs/actionSheet';
import { AppearanceThemeProvider } from '@/Themes/AppearanceThemeProvider';
import { listenToOutside, openStartLink } from './outside';
import { RootContainer } from './RootContainer';
import { RunActions } from './RunRedux';
import { store } from './store';
import { exposeTestHandles } from './testHandles';

listenToOutside(store);
exposeTestHandles(store);
// Before the first window is drawn: the start waits for the link.
openStartLink(store);
let windows = 0;

export function AppRoot() {
  useEffect(() => {
    // Android may open the next one by another link while the code runs on.
    if (windows++ > 0) openStartLink(store);
    return () => void store.dispatch(RunActions.windowClosed());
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
