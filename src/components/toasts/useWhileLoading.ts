import { useShowToast } from './ToastProvider';

/** Covers the app with a loading toast for as long as some work takes. */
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
