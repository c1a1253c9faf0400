import type { ViewProps } from 'react-native';
import type * as phone from './touchAction';

const actions: readonly phone.TouchAction[] = ['pan-x', 'pan-left', 'pan-right', 'none'];

// The gesture library forbids its views all scrolling, and pages around them would no longer turn.
const rules = actions.map(
  (action) => `[data-touch-action=${action}] * { touch-action: ${action} !important; }`,
);
const sheet = document.createElement('style');
sheet.textContent = rules.join('\n');
document.head.append(sheet);

export const touchActionProps: typeof phone.touchActionProps = (touchAction) =>
  // React Native has no types for what only browsers know.
  ({ dataSet: { touchAction } }) as ViewProps;

({ touchActionProps }) satisfies typeof phone;
