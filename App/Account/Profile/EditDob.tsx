/*
 * Lets the member pick a date of birth and save it through the profile editor. The picked date
 * lives in local state until it is saved, from the header button or by confirming the dialog. Both
 * ways use the same handler, and the same columns appear on the screen or in the dialog, depending
 * on the platform.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { NavBarTextButton } from '@/Components/Header/NavBarTextButton';
import { useHeader } from '@/Components/Header/useHeader';
import { ModalBox } from '@/Components/ModalBox';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { getBirthday, getFormatedDate, parseBirth } from '@/I18n/DateUtils';
import { useTranslate } from '@/I18n/translator';
import { useNavigation, useScreen } from '@/Navigation/useNavigation';
import { os } from '@/Platform/os';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { DateColumns } from './DateColumns';
import { editorStyles } from './editorStyles';
import { ProfileInfoRow } from './ProfileInfoRow';
import { formatDateOfBirth, useProfileEditor } from './useProfileEditor';

/** Edits the date of birth. On iOS the date picker is part of the screen, on Android it opens in a dialog. */
export function EditDob() {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { screen } = useThemeStyle(editorStyles);
  const { back } = useNavigation();
  const { key } = useScreen();
  // Compares the saved dates, not the one being picked, so scrolling through dates doesn't count
  // as an update.
  const { profile, isUpdating, save } = useProfileEditor(
    (now, before) => now.profile?.dateOfBirth !== before.profile?.dateOfBirth,
  );
  // Kept in state so that the upper limit stays the same while the screen is open, even past
  // midnight.
  const [latest] = useState(() => new Date());
  // The profile is read on the first render. Later changes to it don't overwrite what the user has
  // picked. Without a readable date, the picker starts at today.
  const [selectedDob, setSelectedDob] = useState(
    () => parseDateOfBirth(profile?.dateOfBirth) ?? latest,
  );
  // On Android the dialog opens together with the screen. On iOS it stays closed, because the row
  // that opens it isn't rendered there.
  const [isDialogOpen, setDialogOpen] = useState(os === 'android');

  // The date goes through the display format first, and `formatDateOfBirth` converts that text for
  // the profile API.
  const handleSavePress = () =>
    save({ dateOfBirth: formatDateOfBirth(getFormatedDate(selectedDob)) });
  useHeader({
    right: (
      <NavBarTextButton text={t('finish')} isLoading={isUpdating} handlePressed={handleSavePress} />
    ),
  });

  // Each pick updates `selectedDob` at once, so the row behind the dialog shows it before it is
  // saved.
  const columns = <DateColumns date={selectedDob} latest={latest} onChange={setSelectedDob} />;
  return (
    <View style={screen}>
      {os === 'ios' ? (
        columns
      ) : (
        <ProfileInfoRow
          label={t('dob')}
          value={getFormatedDate(selectedDob)}
          onClickPress={() => setDialogOpen(true)}
        />
      )}
      <ModalBox
        label={t('dob')}
        isOpen={isDialogOpen}
        onBack={() => back(key)}
        onPressOutside={() => back(key)}
        isInsideScreen
      >
        <View style={style.dialog}>
          {columns}
          <View style={style.buttons}>
            <Button label={t('cancel')} style={style.button} onPress={() => back(key)}>
              <Text style={style.cancel}>{t('cancel')}</Text>
            </Button>
            <Button
              label={t('confirm')}
              style={style.button}
              onPress={() => {
                // Closes just the dialog, whereas cancelling or pressing outside leaves the whole
                // screen. If the save fails, the row still shows the picked date and can open the
                // dialog again.
                setDialogOpen(false);
                handleSavePress();
              }}
            >
              <Text style={style.confirm}>{t('confirm')}</Text>
            </Button>
          </View>
        </View>
      </ModalBox>
      <ToastContainer />
    </View>
  );
}

/** Returns null if the stored date is missing or has an unknown format. */
function parseDateOfBirth(dateOfBirth: string | null | undefined): Date | null {
  // Covers both steps, so an exception in either one leads to the fallback of the caller instead
  // of breaking the first render.
  try {
    return parseBirth(getBirthday(dateOfBirth));
  } catch {
    return null;
  }
}

const styles = StyleFactory.createStyle(({ colors, style }) => ({
  dialog: {
    width: 312,
    paddingTop: 12,
    borderRadius: 6,
    backgroundColor: colors.background,
  },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', padding: 8 },
  button: { minWidth: 64, height: 44, alignItems: 'center', justifyContent: 'center' },
  cancel: { ...style.p1, color: colors.secondaryText },
  confirm: { ...style.p1, color: colors.highlight },
}));
