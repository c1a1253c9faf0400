import { CommentSheet } from '@/Comments/CommentSheet';
import { Overlays } from '@/Components/Overlays';
import { PromptMessage } from '@/Notifications/Prompt/PromptMessage';
import { PermissionPrompt } from '@/Settings/PermissionPrompt/PermissionPrompt';

/** Sheets, alerts, toasts and prompts that can cover all screens. Browsers load this component after startup. */
export const GlobalOverlays = () => (
  <>
    <CommentSheet />
    <Overlays />
    <PermissionPrompt />
    <PromptMessage />
  </>
);
