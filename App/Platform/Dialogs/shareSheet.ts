import { Share } from 'react-native';

export type ShareSheetContent = { title: string; message: string; url?: string };

export type ShareResult = {
  action: 'sharedAction' | 'dismissedAction';
  /** iOS only: the app that the user chose. */
  activityType?: string | null;
};

/** Opens the system's share sheet. */
export async function openShareSheet(content: ShareSheetContent): Promise<ShareResult> {
  const { action, activityType } = await Share.share(content);
  return {
    action: action === Share.sharedAction ? 'sharedAction' : 'dismissedAction',
    activityType,
  };
}
