import { useEffect, useState } from 'react';
import { shallowEqual } from 'react-redux';
import { isPromptMessageEnabledSelector } from '@/Backend/AppConfigSelectors';
import { fields, flag, list, number, optional, text } from '@/Backend/parsers';
import { onAppStateChange } from '@/Platform/appState';
import { useSelector } from '@/Store/hooks';
import { followFeed, getMemberFeed, subscribeToFeed } from '../activityFeed';
import { PromptMessageManager } from './PromptMessageManager';

const promptFeed = getMemberFeed('promptfeed');

/** The account ID of the feed with messages for all users. */
const BROADCAST = 'broadcast';

const parseMessage = fields({
  id: optional(text, undefined),
  autoDismiss: optional(flag, undefined),
  autoDismissDuration: optional(number, undefined),
  contents: optional(fields({ zh_hk: optional(text, undefined) }), undefined),
  url: optional(text, undefined),
  imageUrl: optional(text, undefined),
});

/** Shows new messages from the member's feed while the app is in the foreground. Returns the member's account ID. */
export function useShowPromptMessages(): string | undefined {
  const feed = useSelector(promptFeed, shallowEqual);
  const isEnabled = useSelector(isPromptMessageEnabledSelector);
  const isInForeground = useIsInForeground();

  useEffect(() => {
    if (feed) return followFeed(feed, BROADCAST);
  }, [feed]);

  useEffect(() => {
    if (!feed || !isEnabled || !isInForeground) return;
    return subscribeToFeed(feed, (activities) => {
      const [message] = list(parseMessage)(activities.slice(0, 1));
      const created = message && PromptMessageManager.create(message);
      if (created) PromptMessageManager.show(created);
    });
  }, [feed, isEnabled, isInForeground]);

  return feed?.accountId;
}

/**
 * Whether the app is in the foreground. Ignores the state `inactive`, which iOS reports for a moment during each
 * change.
 */
function useIsInForeground(): boolean {
  const [isInForeground, setIsInForeground] = useState(true);
  useEffect(
    () =>
      onAppStateChange((state) => {
        if (state !== 'inactive') setIsInForeground(state === 'active');
      }),
    [],
  );
  return isInForeground;
}
