import { useShowToast } from './ToastProvider';

/** Covers the app with a loading toast until a promise settles. */
export function useWhileLoading() {
  const { showLoadingToast, hideToast } = useShowToast();
  return async <Answer>(message: string, work: () => Promise<Answer>) => {
    showLoadingToast(message);
    try {
      return await work();
    } finally {
      hideToast();
    }
  };
}
