import { Switch as PlainSwitch, type SwitchProps } from 'react-native';

/** Looks as on a phone: a white thumb, and a track that is grey or, when nothing else is asked, green. */
export const Switch = ({ trackColor, thumbColor = '#ffffff', style, ...props }: SwitchProps) => (
  <PlainSwitch
    {...props}
    // Spread, since React Native has no type for what only browsers know.
    {...{ activeThumbColor: thumbColor }}
    thumbColor={thumbColor}
    style={[style, props.disabled && { opacity: 0.5 }]}
    trackColor={{ false: '#b4b4b8', true: '#34c759', ...trackColor }}
  />
);
