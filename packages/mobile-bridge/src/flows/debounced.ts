/** Acts once, this long after the last request. */
export function debounced(milliseconds: number, act: () => unknown) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const cancel = () => clearTimeout(timer);
  return {
    request() {
      cancel();
      timer = setTimeout(act, milliseconds);
    },
    cancel,
  };
}
