import type { ContentField } from '../../kit/content.ts';

export const startContent: ContentField[] = [
  {
    name: 'appVersioning',
    resolve: () => ({
      recommendedVersion: '4.143.0',
      updateMessage: 'A new version of the app is ready.',
      updateButtonText: 'Update',
    }),
  },
];
