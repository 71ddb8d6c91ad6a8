import type { CrashBreadcrumbType, CrashMetadata } from './crashReporter';

interface Breadcrumb {
  message: string;
  metadata: CrashMetadata;
  type: CrashBreadcrumbType;
  timestamp: string;
}

const maxBreadcrumbs = 100;

const fresh = () => ({
  started: false,
  breadcrumbs: [] as Breadcrumb[],
  metadata: {} as Record<string, CrashMetadata>,
  featureFlags: new Map<string, string | null | undefined>(),
  user: {} as { id?: string },
});

/** What the next crash report will contain. */
export const crashReporter = {
  ...fresh(),
  add(breadcrumb: Breadcrumb) {
    this.breadcrumbs = [...this.breadcrumbs, breadcrumb].slice(-maxBreadcrumbs);
  },
  reset() {
    Object.assign(this, fresh());
  },
};
