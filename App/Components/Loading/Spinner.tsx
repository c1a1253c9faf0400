import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { useTexts } from '@/I18n/translator';
import { useTheme } from '@/Themes/ThemeContext';

/** Turns while something is on its way, and tells a screen reader so. */
export function Spinner({ color, ...props }: ActivityIndicatorProps) {
  const { colors } = useTheme().theme;
  return (
    <ActivityIndicator
      accessibilityLabel={useTexts()('loading')}
      color={color ?? colors.mark}
      {...props}
    />
  );
}
