/** Resolves with the answer, or with undefined if that takes too long. */
export const answerWithin = <Answer>(ms: number, answer: Answer | Promise<Answer>) =>
  new Promise<Answer | undefined>((resolve, reject) => {
    const timer = setTimeout(() => resolve(undefined), ms);
    Promise.resolve(answer)
      .finally(() => clearTimeout(timer))
      .then(resolve, reject);
  });
