import type { Router } from 'express'
import type { PlatformContext } from '../context'

export function staffFreezeProgram(_router: Router, _context: PlatformContext): void {}
