import { CommentSheet } from '@/Comments/CommentSheet';
import { Overlays } from '@/Components/Overlays';
import { PromptMessage } from '@/Notifications/Prompt/PromptMessage';
import { PermissionPrompt } from '@/Settings/PermissionPrompt/PermissionPrompt';

/** What can lie over the screens; who wants to show something before it is drawn is heard then. */
export const GlobalOverlays = () => (
  <>
    <CommentSheet />
    <Overlays />
    <PermissionPrompt />
    <PromptMessage />
  </>
);
