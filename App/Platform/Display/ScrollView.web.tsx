import { ScrollView as PlainScrollView, type ScrollViewProps } from 'react-native';

/**
 * React Native for Web reports the final scroll position with a delay. If another screen covers the scroll view
 * by then, the position is 0, and a list would replace its visible rows with the first ones. So ignore events
 * while the scroll view has no height.
 */
export const ScrollView = ({ onScroll, ...props }: ScrollViewProps) => (
  <PlainScrollView
    {...props}
    onScroll={(event) => {
      if (event.nativeEvent.layoutMeasurement.height > 0) onScroll?.(event);
    }}
  />
);
