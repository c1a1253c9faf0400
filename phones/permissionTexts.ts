/**
 * The reasons in iOS permission prompts, in simplified and traditional Chinese.
 * Without a reason, iOS crashes the app, even if a web page has requested the permission.
 */
const texts: Readonly<Record<`NS${string}UsageDescription`, readonly [string, string]>> = {
  NSCameraUsageDescription: [
    '用于扫描二维码，以及拍摄您要上传的照片和视频。',
    '用於掃描二維碼，以及拍攝您要上傳的照片和影片。',
  ],
  NSLocationWhenInUseUsageDescription: [
    '用于向网页提供您身边的服务和资讯。',
    '用於向網頁提供您身邊的服務和資訊。',
  ],
  NSMicrophoneUsageDescription: [
    '用于录制您要上传的视频的声音。',
    '用於錄製您要上傳的影片的聲音。',
  ],
  NSPhotoLibraryAddUsageDescription: ['用于将图片保存到您的相册。', '用於將圖片儲存到您的相簿。'],
  NSPhotoLibraryUsageDescription: ['用于选择您的头像。', '用於選擇您的頭像。'],
  NSUserTrackingUsageDescription: [
    '允许后，我们会为您显示更合您兴趣的内容和广告。',
    '允許後，我們會為您顯示更合您興趣的內容和廣告。',
  ],
};

const getPermissionTexts = (languageIndex: 0 | 1) =>
  Object.fromEntries(Object.entries(texts).map(([name, texts]) => [name, texts[languageIndex]]));

export const permissionTexts = {
  'zh-Hans': getPermissionTexts(0),
  'zh-Hant': getPermissionTexts(1),
};
