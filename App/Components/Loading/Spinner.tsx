import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { useTexts } from '@/I18n/translator';

/** Turns while something is on its way, and tells a screen reader so. */
export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator accessibilityLabel={useTexts()('loading')} {...props} />
);
