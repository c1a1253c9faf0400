import { ScrollView as PlainScrollView, type ScrollViewProps } from 'react-native';

/**
 * The framework tells where a scroll view has come to rest a little later. Under another screen that would be
 * its beginning, and a list would draw its first rows in place of those that the reader comes back to.
 */
export const ScrollView = ({ onScroll, ...props }: ScrollViewProps) => (
  <PlainScrollView
    {...props}
    onScroll={(event) => {
      if (event.nativeEvent.layoutMeasurement.height > 0) onScroll?.(event);
    }}
  />
);
