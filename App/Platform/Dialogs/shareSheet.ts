import { Share } from 'react-native';

export type ShareSheetContent = { title: string; message: string; url?: string };

export type ShareResult = {
  action: 'sharedAction' | 'dismissedAction';
  /** iOS names the app that was chosen. */
  activityType?: string | null;
};

/** Hands something to another app, which the reader chooses. */
export async function openShareSheet(shared: ShareSheetContent): Promise<ShareResult> {
  const { action, activityType } = await Share.share(shared);
  return {
    action: action === Share.sharedAction ? 'sharedAction' : 'dismissedAction',
    activityType,
  };
}
