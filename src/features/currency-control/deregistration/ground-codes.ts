/** Why a contract leaves a bank's register, by the clause of the Central Bank's instruction. */
export const GroundCodes: readonly (readonly [code: string, name: string])[] = [
  ['6.1.1', '6.1.1 - При переводе из банка УК контракта'],
  ['6.1.2', '6.1.2 - При исполнении сторонами всех обязательств по контракту'],
  ['6.1.3', '6.1.3 - При уступке резидентом требования по контракту другому лицу - резиденту'],
  ['6.1.4', '6.1.4 - При уступке резидентом требования по контракту другому лицу - нерезиденту'],
  [
    '6.1.5',
    '6.1.5 - При исполнении (прекращении) обязательств по контракту (кредитному договору) по иным основаниям',
  ],
  ['6.1.6', '6.1.6 - При прекращении оснований постановки на учет контракта'],
];

/** The claim goes to another resident, whom the application has to name. */
export const assignmentToResident = '6.1.3';
