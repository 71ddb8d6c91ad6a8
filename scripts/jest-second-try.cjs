// When all tests run, each gets another chance, as in the browser tests; the output tells why.
if (process.env.SECOND_TRY) jest.retryTimes(1, { logErrorsBeforeRetry: true });
