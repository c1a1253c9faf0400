/*
 * Connects the card of a prompt message to analytics, navigation and the message's own close
 * function. One reach event is sent when the element mounts, and each tap sends a click event with
 * the same set of fields. Tapping the body only tracks, while both buttons track first and then
 * close the message.
 */
import { useEffect, useEffectEvent } from 'react';
import { getSsoAccountId } from '@/Account';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { NavigationActions } from '@/Navigation/NavigationRedux';
import { useStore } from '@/Store/hooks';
import type { CreatedMessage, PromptMessage } from './PromptMessageManager';
import { PromptMessageToast } from './PromptMessageToast';

type Props = Omit<CreatedMessage, 'element'> & { data: PromptMessage; close: () => void };

const { PROMPT_MESSAGE_REACH, PROMPT_MESSAGE_CLICK_BODY, PROMPT_MESSAGE_CLICK_BUTTON } = EVT_ACTION;

const CLOSE_BUTTON = 1;
const LINK_BUTTON = 2;

/** Renders a prompt message, sends its analytics events and opens its link. */
export function PromptMessageElement({ data, close, ...createdMessage }: Props) {
  const { dispatch, getState } = useStore();
  const { autoDismiss, slideDuration } = createdMessage;
  const { contents, url, imageUrl } = data;
  const message = contents?.zh_hk ?? '';

  const track = (
    action: string,
    buttonText: string | null = null,
    buttonId: number | null = null,
  ) => {
    // Reads the store at the time of the event, so a click reports the current account and bucket,
    // not those from when the message appeared.
    const { auth, app } = getState();
    // A visible_time of -1 marks a message without automatic closing. Button text and ID stay null
    // for events that don't come from a button.
    const fields = {
      message,
      deeplink: url ?? null,
      image_url: imageUrl ?? null,
      btn_text: buttonText,
      style_btn_id: buttonId,
      visible_time: autoDismiss ? createdMessage.autoDismissDuration : -1,
      message_order: createdMessage.messageId,
      message_id: data.id ?? '',
      message_style: getMessageStyle(autoDismiss, url),
      account_id: getSsoAccountId(auth),
      bucket_id: app.bucketId,
    };
    Tracker.trackEvent(EVT_CATEGORY.PROMPT_MESSAGE, action, toGaPiwikData(fields));
  };
  // As an effect event, this can use the latest props without being a dependency, so the effect
  // below runs once per mount.
  const trackReach = useEffectEvent(() => track(PROMPT_MESSAGE_REACH));
  useEffect(() => trackReach(), []);

  return (
    <PromptMessageToast
      autoDismiss={autoDismiss}
      icon={imageUrl}
      message={message}
      url={url}
      slideDuration={slideDuration}
      onPressBody={() => track(PROMPT_MESSAGE_CLICK_BODY)}
      onPressClose={(text) => {
        track(PROMPT_MESSAGE_CLICK_BUTTON, text, CLOSE_BUTTON);
        close();
      }}
      onPressLink={(text) => {
        track(PROMPT_MESSAGE_CLICK_BUTTON, text, LINK_BUTTON);
        if (url) dispatch(NavigationActions.navigateToDeeplinkScreen(url));
        close();
      }}
    />
  );
}

/**
 * Automatic closing wins over a link: with autoDismiss the style is 1 even if there is a URL.
 * Otherwise a message with a link gives 3 and one without gives 2.
 */
function getMessageStyle(autoDismiss: boolean, url?: string) {
  if (autoDismiss) return 1;
  return url ? 3 : 2;
}
