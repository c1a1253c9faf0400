export const FLOATING_BUTTON_SIZE = 60;

/** White in every theme, because the reaction images are made for a white background. */
export const floatingButtonStyle = {
  width: FLOATING_BUTTON_SIZE,
  borderRadius: FLOATING_BUTTON_SIZE / 2,
  backgroundColor: 'white',
  boxShadow: '0 1px 2px rgba(0, 0, 0, 0.5)',
} as const;
