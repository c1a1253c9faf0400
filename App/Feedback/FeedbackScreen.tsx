/*
 * Renders a form whose text lives in the store as a draft keyed by author, not in component state:
 * each text change goes out through `updateDraft` and comes back through `getDraft`. Sending hands
 * the draft, the route params and the screen key to the saga, which reports the result and closes
 * the form. Leaving by the header or the back button navigates back and discards the draft.
 */
import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import { getAccountIdOrToken } from '@/Account';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { FormScreen } from '@/Components/FormScreen';
import { HeaderLeftButton } from '@/Components/Header/HeaderLeftButton';
import { NavBarTextButton } from '@/Components/Header/NavBarTextButton';
import { useHeader } from '@/Components/Header/useHeader';
import { UnderlineTextInput, useFocusState } from '@/Components/UnderlineTextInput';
import { useBackButton } from '@/Components/useBackButton';
import { useTranslate } from '@/I18n/translator';
import { back } from '@/Navigation/actions';
import { useScreen } from '@/Navigation/useNavigation';
import { useSelector, useStore } from '@/Store/hooks';
import { CommonStyles } from '@/Themes/CommonStyles';
import { Images } from '@/Themes/Images';
import { type FeedbackDraft, getDraft, isUploading, ZendeskActions } from './ZendeskRedux';

/** The feedback form. Sends the user's message to customer support. */
export function FeedbackScreen() {
  const t = useTranslate();
  const { dispatch, getState } = useStore();
  const { key, params } = useScreen<'Feedback'>();
  // Also true while `tokens.isFetching`, so the form shows as pending then too, not only during an
  // upload.
  const isPending = useSelector(isUploading);
  // Keep the initial author: if the session expires while the user is typing, the draft must stay visible.
  const [author] = useState(() => {
    // The initializer runs only on mount, so it can read the store without subscribing to it. An
    // 'sso' account takes precedence over a 'member' one.
    const state = getState();
    return getAccountIdOrToken('sso', state) ?? getAccountIdOrToken('member', state) ?? '';
  });
  // `getDraft` returns a stored draft or the shared empty one, never a new object, so the selected
  // value keeps its identity until the draft changes.
  const draft = useSelector(({ zendesk }) => getDraft(author, zendesk));
  const { message, contact, name } = draft;
  // Passes only the changed field. The reducer merges it into the current draft, so the other
  // fields survive.
  const updateDraft = (changes: Partial<FeedbackDraft>) =>
    dispatch(ZendeskActions.updateDraft(author, changes));
  const messageFocus = useFocusState(true);
  const contactFocus = useFocusState();
  const nameFocus = useFocusState();

  useEffect(() => Tracker.trackScreenView(ScreenNames.FEEDBACK), []);

  // The reducer ignores `discardDraft` during an upload. If the user closes the form while sending
  // and the request fails, the text is still there when the same author opens the form again.
  const discard = () => {
    dispatch(back(key));
    dispatch(ZendeskActions.discardDraft(author));
  };
  // `discard` returns undefined, not false, so the press counts as handled. Unlike `close`, it
  // tracks no tap.
  useBackButton(discard);
  const close = () => {
    discard();
    trackFeedbackEvent(EVT_ACTION.TAP_CLOSE);
  };
  const send = () => {
    trackFeedbackEvent(EVT_ACTION.TAP_FINISH);
    // The draft is spread after the params, so its fields win if the names clash. `screenKey` lets
    // the saga find out whether this form is still open.
    dispatch(
      ZendeskActions.submitToZendesk({
        ...params,
        ...draft,
        zendeskRequestType: 'other',
        author,
        screenKey: key,
        onCloseSuccessSubmission: trackSuccessMessageClose,
      }),
    );
  };

  // The name may stay empty, because `pushToZendesk` fills in a default nickname.
  const isIncomplete = message === '' || contact === '';
  useHeader({
    left: (
      <HeaderLeftButton
        label={t('screenReader.close')}
        iconSource={Images.icoCloseBar}
        onPress={close}
      />
    ),
    right: (
      <NavBarTextButton
        text={t('feedback.send')}
        disabled={isIncomplete}
        nickNameIsEmpty={isIncomplete}
        isLoading={isPending}
        handlePressed={send}
      />
    ),
  });

  // The clear buttons write an empty string through the same `updateDraft`, so clearing the
  // contact also disables the send button.
  return (
    <FormScreen>
      <UnderlineTextInput
        {...messageFocus}
        autoFocus
        multiline
        placeholder={t('feedback.placeholder')}
        value={message}
        onChangeText={(text) => updateDraft({ message: text })}
        isPending={isPending}
        style={styles.message}
      />
      <Text allowFontScaling={false} style={styles.explanation}>
        {t('feedback.explanation')}
      </Text>
      <UnderlineTextInput
        {...contactFocus}
        placeholder={t('feedback.contactMethod')}
        value={contact}
        onChangeText={(text) => updateDraft({ contact: text })}
        onClear={() => updateDraft({ contact: '' })}
        hasClearButton
        isPending={isPending}
      />
      <UnderlineTextInput
        {...nameFocus}
        placeholder={t('feedback.nickname')}
        value={name}
        onChangeText={(text) => updateDraft({ name: text })}
        onClear={() => updateDraft({ name: '' })}
        hasClearButton
        isPending={isPending}
      />
    </FormScreen>
  );
}

const trackFeedbackEvent = (action: string) =>
  Tracker.trackEvent(EVT_CATEGORY.FEEDBACK_PAGE, action);

/**
 * Runs from the button of the thank-you alert, after the saga has asked for the form to be closed,
 * so it uses nothing from the component.
 */
const trackSuccessMessageClose = () =>
  Tracker.trackEvent(EVT_CATEGORY.FEEDBACK_PAGE, EVT_ACTION.TAP_CLOSE, {
    gaLabel: 'for successful submit the feedback',
    ga: EVT_CATEGORY.FEEDBACK_PAGE,
  });

/**
 * Without `textAlignVertical`, Android centers the text vertically in a multiline input of this
 * height.
 */
const styles = {
  message: { height: 120, textAlignVertical: 'top' },
  explanation: { ...CommonStyles.p3Dim, marginVertical: 16 },
} as const;
