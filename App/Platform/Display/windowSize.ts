import { Dimensions } from 'react-native';

const { width, height } = Dimensions.get('window');

/** The window size at launch. If the phone was in landscape then, `width` is the longer side. */
export const windowSize = { width, height };
