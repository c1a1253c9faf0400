import { Switch as PlainSwitch, type SwitchProps } from 'react-native';

/** Looks like a native switch: a white thumb on a track that is gray when off and green when on, by default. */
export const Switch = ({ trackColor, thumbColor = '#ffffff', style, ...props }: SwitchProps) => (
  <PlainSwitch
    {...props}
    // Spread, since React Native has no type for this web-only prop.
    {...{ activeThumbColor: thumbColor }}
    thumbColor={thumbColor}
    style={[style, props.disabled && { opacity: 0.5 }]}
    trackColor={{ false: '#b4b4b8', true: '#34c759', ...trackColor }}
  />
);
