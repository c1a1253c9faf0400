import { ScrollView as PlainScrollView, type ScrollViewProps } from 'react-native';

/**
 * Ignores scroll events while the view is hidden. React Native for Web reports the last scroll position with a delay.
 * If another screen covers the view by then, the position is 0, and a list would render its first rows.
 */
export const ScrollView = ({ onScroll, ...props }: ScrollViewProps) => (
  <PlainScrollView
    {...props}
    onScroll={(event) => {
      if (event.nativeEvent.layoutMeasurement.height > 0) onScroll?.(event);
    }}
  />
);
