/*
 * Compares the updates announced in the app configuration with the installed build and shows an
 * alert for a newer one. A single effect decides this, and a mandatory update takes precedence
 * over an optional one. While `isShowing` is true, the effect returns early, so no second alert
 * opens on top.
 */
import { useEffect, useState } from 'react';
import { AppConstants } from '@/Backend/AppConstants';
import { AppActions } from '@/Backend/AppRedux';
import { t } from '@/I18n/translator';
import { onAppStateChange } from '@/Platform/appState';
import { showAlert } from '@/Platform/Dialogs/alert';
import { getAppBuildNumber } from '@/Platform/device';
import { openURL } from '@/Platform/Linking/links';
import { millisecondsSince } from '@/Platform/millisecondsSince';
import { useDispatch, useSelector } from '@/Store/hooks';

type Update = { version?: unknown; message?: string; link?: string } | null | undefined;

/** Asks users of an older build to update. Keeps asking if the update is mandatory, otherwise asks at intervals. */
export function useAppUpdatePrompts() {
  const dispatch = useDispatch();
  const { forceUpdate, softUpdate } = useSelector((state) => state.app.appConfig);
  const lastShownAt = useSelector((state) => state.app.lastSoftUpdatePromptShowAt);
  const [isShowing, setShowing] = useState(false);
  // The number itself has no meaning; changing it makes the effect below run again.
  const [checkCount, setCheckCount] = useState(0);
  useEffect(() => onAppStateChange(() => setCheckCount((count) => count + 1)), []);

  // biome-ignore lint/correctness/useExhaustiveDependencies: check again when the app state changes
  useEffect(() => {
    if (isShowing) return;
    // Closing changes `isShowing`, which reruns the effect. A mandatory update is therefore asked
    // for again at once, as long as the installed build is older.
    const close = () => setShowing(false);
    const update = ({ link = '' }: NonNullable<Update>) => ({
      text: t('update'),
      onPress: () => {
        close();
        void openURL(link);
      },
    });
    if (isNewerThanInstalled(forceUpdate)) {
      setShowing(true);
      showAlert({ message: forceUpdate.message, buttons: [update(forceUpdate)] });
    } else if (isNewerThanInstalled(softUpdate) && isUpdatePromptDue(lastShownAt)) {
      setShowing(true);
      dispatch(AppActions.setLastSoftUpdatePromptShowAt());
      showAlert({
        message: softUpdate.message,
        buttons: [{ text: t('cancel'), onPress: close }, update(softUpdate)],
        isDismissable: true,
        onDismiss: close,
      });
    }
  }, [forceUpdate, softUpdate, lastShownAt, isShowing, checkCount, dispatch]);
}

/**
 * A missing version counts as 0, and text that isn't numeric becomes NaN, which is never greater,
 * so neither leads to a prompt.
 */
const isNewerThanInstalled = (update: Update): update is NonNullable<Update> =>
  Number(update?.version ?? 0) > getAppBuildNumber();

/**
 * Null means that no prompt has been recorded yet. The time is cut to whole seconds and must
 * exceed the limit: with a limit of 60, the prompt is due from second 61.
 */
const isUpdatePromptDue = (lastShownAt: number | null) =>
  lastShownAt === null ||
  Math.floor(millisecondsSince(lastShownAt) / 1000) > AppConstants.MAX_SOFT_UPDATE_SHOWN_DURATION;
