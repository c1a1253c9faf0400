import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { useTheme } from '@/Themes/ThemeContext';

/** An activity indicator with a screen reader label. */
export function Spinner({ color, ...props }: ActivityIndicatorProps) {
  const { colors } = useTheme().theme;
  // `color` is taken out of `props`, so an undefined colour still falls back to the theme. The
  // spread comes last, so a caller's label replaces the translated one.
  return (
    <ActivityIndicator
      accessibilityLabel={useTranslate()('loading')}
      color={color ?? colors.indicator}
      {...props}
    />
  );
}
