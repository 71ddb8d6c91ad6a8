/** Waits for somebody who may never answer; gives nothing once the time is up. */
export const answerWithin = <Answer>(ms: number, answer: Answer | Promise<Answer>) =>
  new Promise<Answer | undefined>((resolve, reject) => {
    const timer = setTimeout(() => resolve(undefined), ms);
    Promise.resolve(answer)
      .finally(() => clearTimeout(timer))
      .then(resolve, reject);
  });
