import { ScrollView as PlainScrollView, type ScrollViewProps } from 'react-native';

/** Ignores scroll events of covered views: they report the position 0, so a list would render its first rows. */
export const ScrollView = ({ onScroll, ...props }: ScrollViewProps) => (
  <PlainScrollView
    {...props}
    onScroll={(event) => {
      if (event.nativeEvent.layoutMeasurement.height > 0) onScroll?.(event);
    }}
  />
);
