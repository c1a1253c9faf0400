import type { ComponentType, ReactNode } from 'react';
import { Provider } from 'react-redux';
import { useSelector } from './hooks';
import type { TrackerProps } from './tracking';
import { store } from './WidgetStore';

/** Connects a widget to `WidgetStore`. Renders nothing until the store has restored its persisted state. */
export const withCommonProps =
  <Props extends TrackerProps>(Widget: ComponentType<Props>) =>
  (props: Props & { trackerEvent?: Props['onTrackerEvent'] }) => (
    <Provider store={store}>
      <PersistGate>
        <Widget {...props} onTrackerEvent={props.onTrackerEvent ?? props.trackerEvent} />
      </PersistGate>
    </Provider>
  );

const PersistGate = ({ children }: { children: ReactNode }) =>
  useSelector(({ startup }) => startup.get('persistHydrated')) ? children : null;
