import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { useTheme } from '@/Themes/ThemeContext';

/** Turns while something is on its way, and tells a screen reader so. */
export function Spinner({ color, ...props }: ActivityIndicatorProps) {
  const { colors } = useTheme().theme;
  return (
    <ActivityIndicator
      accessibilityLabel={useTranslate()('loading')}
      color={color ?? colors.indicator}
      {...props}
    />
  );
}
