import type { ComponentType, ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useSelector } from './hooks';
import type { TrackerProps } from './tracking';
import { store } from './WidgetStore';

/** Puts a widget into the widgets' own store. It draws nothing until the stored state is back. */
export const withCommonProps =
  <Props extends TrackerProps>(Widget: ComponentType<Props>) =>
  (props: Props & { trackerEvent?: Props['onTrackerEvent'] }) => (
    <Provider store={store}>
      <WhenRestored>
        <Widget {...props} onTrackerEvent={props.onTrackerEvent ?? props.trackerEvent} />
      </WhenRestored>
    </Provider>
  );

const WhenRestored = ({ children }: { children: ReactNode }) =>
  useSelector(({ startup }) => startup.get('persistHydrated')) ? children : null;
