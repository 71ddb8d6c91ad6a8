import { lazyScreen } from '#components/lazy-screen';
import { defineRoute } from '#core/navigation';

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      Gallery: { section?: string } | undefined;
    }
  }
}

export const galleryRoute = defineRoute()({
  id: 'ledgora:gallery',
  name: 'Gallery',
  component: lazyScreen(() => import('./GalleryScreen').then((m) => m.GalleryScreen)),
  navigationType: 'screen',
  path: 'gallery',
  params: [
    {
      name: 'section',
      type: 'opaque',
      maxLength: 40,
      pattern: '[\\w ]+',
      reason: 'a title of a section',
      description: 'The one section to show',
    },
  ],
  title: { en: 'Gallery' },
  eligibility: { developmentOnly: true },
});
