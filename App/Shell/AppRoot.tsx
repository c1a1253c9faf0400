import { useEffect } from 'react';
import { Provider } from 'react-redux';
import { ErrorBoundary } from '@/Components/ErrorBoundary';
import { ActionSheetProvider } from '@/Platform/actionSheet';
import { AppearanceThemeProvider } from '@/Themes/AppearanceThemeProvider';
import { offerHandles } from './handles';
import { listenToOutside, openStartLink } from './outside';
import { RootContainer } from './RootContainer';
import { RunActions } from './RunRedux';
import { store } from './store';

listenToOutside(store);
offerHandles(store);

export function AppRoot() {
  useEffect(() => {
    openStartLink(store);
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
