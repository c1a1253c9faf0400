/*
 * Lets a new member enter a name and accept or refuse marketing, and then sends both in one
 * profile request. The text field and the checkbox keep local state, while progress and errors
 * come from the session in the store. There are two ways out: `save` dispatches the request, and
 * `skip` ends the sign-in without it. The back button and the close button in the header both use
 * `skip`.
 */
import { useEffect, useState } from 'react';
import { Image, Keyboard, Text, View } from 'react-native';
import { APP_GTM_EVENT } from '@/Analytics/GTMConstants';
import { GTMTracker } from '@/Analytics/GTMTracker';
import { ScreenNames } from '@/Analytics/ScreenNames';
import { Tracker } from '@/Analytics/Tracker';
import { Button } from '@/Components/Button';
import { ClearableTextInput } from '@/Components/ClearableTextInput';
import { FormScreen } from '@/Components/FormScreen';
import { HeaderLeftButton } from '@/Components/Header/HeaderLeftButton';
import { NavBarTextButton } from '@/Components/Header/NavBarTextButton';
import { useHeader } from '@/Components/Header/useHeader';
import { LoadingOverlay } from '@/Components/Loading/LoadingOverlay';
import { useBackButton } from '@/Components/useBackButton';
import { useTranslate } from '@/I18n/translator';
import { useScreen } from '@/Navigation/useNavigation';
import { useSelector, useStore } from '@/Store/hooks';
import { getTypefaceStyle } from '@/Themes/getTypefaceStyle';
import { Images } from '@/Themes/Images';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { TncPrivacyText } from '../TncPrivacyText';
import { SessionActions } from './SessionRedux';
import { handleLoginMethodConversionToGTM } from './SessionUtils';
import { usernameMaxLength } from './username';

/** The last step of the registration: the member's name and the consent to marketing. */
export function NewMember() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  // `getState` lets `skip` read the route at the moment of the tap. A value from the last render
  // could be outdated by then.
  const { dispatch, getState } = useStore();
  const { key } = useScreen();
  const session = useSelector((state) => state.session);
  // Decides whether the header offers the close button: it appears when the device is offline or
  // the session has an error.
  const canSave = useSelector(({ networkState }) => networkState.isConnected) && !session.error;
  // The profile's name only fills the field at first. A later change of the profile doesn't
  // overwrite what the user has typed.
  const [name, setName] = useState(session.profile?.name ?? '');
  // Starts as true even if the name is empty, so the finish button is enabled until the user
  // empties the field.
  const [isNamed, setNamed] = useState(true);
  const [isChecked, setChecked] = useState(true);
  useEffect(() => Tracker.trackScreenView(ScreenNames.NEW_MEMBER), []);

  // Clearing the field goes through here as well, so the name and `isNamed` can't get out of step.
  const change = (text: string) => {
    setName(text);
    // Spaces alone don't count as a name, but `name` keeps the text as typed: `' Ann '` enables
    // the button and is sent with its spaces.
    setNamed(text.trim() !== '');
  };
  const save = () => {
    // A second tap during the update would send the same request again.
    if (session.isUpdating) return;
    Keyboard.dismiss();
    // With no name and no consent there is nothing to send. An empty name with the box checked
    // still sends the consent.
    if (!name && !isChecked) return;
    // The request takes the consent as a string: a checked box gives `'1'`, an unchecked one
    // `'0'`.
    const accept_tnc = isChecked ? '1' : '0';
    dispatch(SessionActions.updateProfileRequest({ first_name: name, last_name: '', accept_tnc }));
    const RegisterMethod = handleLoginMethodConversionToGTM(session);
    // Without a GTM name for the login method, the event is left out.
    if (RegisterMethod) {
      GTMTracker.trackEvent(APP_GTM_EVENT.MEMBER_REGISTER_SUCCESS, { RegisterMethod });
    }
  };

  // Finishes the sign-in with the default name.
  const skip = () => {
    // Ignore a second tap while the sign-in sheet closes: `redirectLogin` would close the screen below the sheet.
    if (getState().navigation.currentRouteKey === key) dispatch(SessionActions.redirectLogin());
  };
  // Don't return to the previous screen: its verification code is already used.
  useBackButton(skip);
  useHeader({
    // Show a close button if the name can't be saved. Otherwise the user could not leave the screen on iOS.
    left: canSave ? null : (
      <HeaderLeftButton
        label={t('screenReader.close')}
        iconSource={Images.icoCloseBar}
        onPress={skip}
      />
    ),
    right: (
      <NavBarTextButton
        text={t('finish')}
        isLoading={session.isUpdating}
        disabled={!isNamed}
        nickNameIsEmpty={!isNamed}
        handlePressed={save}
      />
    ),
  });

  // Only the checkbox image and the 12 points around it toggle the consent. The text beside it is
  // outside the button, so the button repeats it as its label for screen readers.
  return (
    <FormScreen>
      <View style={style.name}>
        <ClearableTextInput
          input={name}
          hint={t('userName')}
          maxLength={usernameMaxLength}
          handleTextChange={change}
          handleClearPress={() => change('')}
        />
      </View>
      <Text style={style.description}>{t('newMember.inputDescription')}</Text>
      <View style={style.line} />
      <Text style={style.paragraph}>
        <Text style={style.company}>{t('newMember.company')}</Text>
        {t('newMember.tncDescription')}
      </Text>
      <View style={style.agreement}>
        <Button
          label={t('newMember.agreementPromotion')}
          role="checkbox"
          aria-checked={isChecked}
          hitSlop={12}
          onPress={() => setChecked(!isChecked)}
        >
          <Image
            source={isChecked ? Images.checkBoxIcon_on : Images.checkBoxIcon_off}
            style={style.box}
          />
        </Button>
        <View style={style.agreementText}>
          <TncPrivacyText content={t('newMember.agreementPromotion')} />
        </View>
      </View>
      <LoadingOverlay isShown={session.isVerifyingEmail} />
    </FormScreen>
  );
}

/**
 * The divider's negative margins widen it by `mediumSpace` on both sides. The width of
 * `agreementText` includes its left padding: on a screen 375 wide it is 325, of which 315 remain
 * for the text. Together with the box of 20 that makes 345.
 */
const styles = StyleFactory.createStyle(({ colors, style }) => ({
  // Cancels out the text field's own margin.
  name: { marginHorizontal: -Metrics.mediumSpace },
  description: { ...style.p3Dim, marginTop: Metrics.smallSpace },
  line: {
    height: 1,
    marginVertical: Metrics.mediumSpace,
    marginHorizontal: -Metrics.mediumSpace,
    backgroundColor: colors.divider,
  },
  paragraph: style.p2,
  company: getTypefaceStyle('PingFangHK-Semibold'),
  agreement: { flexDirection: 'row', marginTop: Metrics.mediumSpace },
  box: { width: 20, height: 20 },
  agreementText: { width: Metrics.screenWidth - 50, paddingLeft: 10 },
}));
