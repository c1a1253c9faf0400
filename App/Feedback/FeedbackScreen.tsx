import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import { getSignInOwner } from '@/Account';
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
import { isUploading, type Words, wordsFor, ZendeskActions } from './ZendeskRedux';

/** The reader writes to the help desk. */
export function FeedbackScreen() {
  const t = useTranslate();
  const { dispatch, getState } = useStore();
  const { key, params } = useScreen<'Feedback'>();
  const isPending = useSelector(isUploading);
  // A sign-in that runs out while he writes takes nothing from under his eyes.
  const [reader] = useState(() => {
    const state = getState();
    return getSignInOwner('sso', state) ?? getSignInOwner('member', state) ?? '';
  });
  const words = useSelector(({ zendesk }) => wordsFor(reader, zendesk));
  const { message, contact, name } = words;
  const write = (changes: Partial<Words>) =>
    dispatch(ZendeskActions.writeToZendesk(reader, changes));
  const messageFocus = useFocusState(true);
  const contactFocus = useFocusState();
  const nameFocus = useFocusState();

  useEffect(() => Tracker.trackScreenView(ScreenNames.FEEDBACK), []);

  const leave = () => {
    dispatch(back(key));
    dispatch(ZendeskActions.giveUpWords(reader));
  };
  useBackButton(leave);
  const close = () => {
    leave();
    track(EVT_ACTION.TAP_CLOSE);
  };
  const send = () => {
    track(EVT_ACTION.TAP_FINISH);
    dispatch(
      ZendeskActions.submitToZendesk({
        ...params,
        ...words,
        zendeskRequestType: 'other',
        writer: reader,
        formKey: key,
        onCloseSuccessSubmission: trackThanksClosed,
      }),
    );
  };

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

  return (
    <FormScreen>
      <UnderlineTextInput
        {...messageFocus}
        autoFocus
        multiline
        placeholder={t('feedback.placeholder')}
        value={message}
        onChangeText={(text) => write({ message: text })}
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
        onChangeText={(text) => write({ contact: text })}
        onClear={() => write({ contact: '' })}
        hasClearButton
        isPending={isPending}
      />
      <UnderlineTextInput
        {...nameFocus}
        placeholder={t('feedback.nickname')}
        value={name}
        onChangeText={(text) => write({ name: text })}
        onClear={() => write({ name: '' })}
        hasClearButton
        isPending={isPending}
      />
    </FormScreen>
  );
}

const track = (action: string) => Tracker.trackEvent(EVT_CATEGORY.FEEDBACK_PAGE, action);

const trackThanksClosed = () =>
  Tracker.trackEvent(EVT_CATEGORY.FEEDBACK_PAGE, EVT_ACTION.TAP_CLOSE, {
    gaLabel: 'for successful submit the feedback',
    ga: EVT_CATEGORY.FEEDBACK_PAGE,
  });

const styles = {
  message: { height: 120, textAlignVertical: 'top' },
  explanation: { ...CommonStyles.p3Dim, marginVertical: 16 },
} as const;
