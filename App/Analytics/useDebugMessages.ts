import { useEffect } from 'react';
import { useDispatch, useSelector } from '@/Store/hooks';
import { DebugDialogActions } from './DebugDialogRedux';
import { Tracker } from './Tracker';

/** Hands what is tracked to the debug dialog, while that is on. */
export function useDebugMessages() {
  const dispatch = useDispatch();
  const isOn = useSelector((state) => state.app.showDebugDialog);
  useEffect(() => {
    if (!isOn) return;
    Tracker.setAddDebugMessageHandler((messages) =>
      dispatch(DebugDialogActions.addDebugMessages(messages)),
    );
    return () => Tracker.setAddDebugMessageHandler(null);
  }, [isOn, dispatch]);
}
