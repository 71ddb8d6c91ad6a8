let last = 7_242_000;

/** The next number in the bank's books. What deep links name has decimal ids. */
export const newId = () => String((last += 7));
