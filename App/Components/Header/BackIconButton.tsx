/*
 * Shows a tinted back icon and leaves the action to its caller: `renderBackButton` passes the
 * navigation's `goBack`, and a screen can pass a handler of its own.
 */
import { useTranslate } from '@/I18n/translator';
import { goBack } from '@/Navigation/container';
import { Images } from '@/Themes/Images';
import { ThemedTintImage } from '@/Themes/ThemedImage';
import { Button } from '../Button';
import { testProps } from '../testProps';

/** Renders the default back button of a header. Screens can replace it with `useHeader`. */
export const renderBackButton = () => <BackIconButton handlePress={goBack} />;

export function BackIconButton({ handlePress }: { handlePress: () => void }) {
  const t = useTranslate();
  // The margin is part of the touch area: 12 + 24 + 12 makes 48 points in both directions.
  return (
    <Button label={t('screenReader.back')} onPress={handlePress} {...testProps('header-back-btn')}>
      <ThemedTintImage
        source={Images.icoBack}
        style={{ width: 24, height: 24, margin: 12 }}
        tintColorMapping={({ colors }) => colors.secondaryText}
      />
    </Button>
  );
}
